/*
 * Shows what an advertisement has paid on one of three labels, chosen by the AdType that the
 * opener sets before the window is filled; it only reads the amount from the advertisement's data
 * and pays nothing.
 */
namespace Game.UI;

/// <summary>Tells what a watched advertisement has paid.</summary>
public sealed class VideoAdRewardWindow : Window
{
    [Serialize] private UILabel m_stamina = null!, m_credits = null!, m_gold = null!;
    [Serialize] private UIButton2 m_okButton = null!;

    public GameAds.Type AdType { get; set; }

    protected override void OnInit()
    {
        m_okButton.OnAction = Hide;
        BindInputEvent(InputEvent.ButtonBack, m_okButton);
        OnBackgroundClick(Hide);
    }

    protected override void OnFill()
    {
        // Only the first reward counts; missing data or an empty reward gives 0 instead of an
        // exception.
        int count = GameAds.GetData(AdType)?.Reward.FirstOrDefault()?.Count ?? 0;
        Show(m_stamina, GameAds.Type.Stamina, "[Symbol_Stamina]");
        Show(m_credits, GameAds.Type.Silver, "[Symbol_Silver]");
        Show(m_gold, GameAds.Type.Gold, "[Symbol_Gold]");

        void Show(UILabel label, GameAds.Type type, string symbol)
        {
            // All three labels are set on each fill, so one left from an earlier type goes dark.
            label.obj.SetActive(AdType == type);
            label.text = Figures.Text($"{count} {symbol}");
        }
    }

    [Sample] private static void Gold(VideoAdRewardWindow window) => window.AdType = GameAds.Type.Gold;
    [Sample] private static void Stamina(VideoAdRewardWindow window) => window.AdType = GameAds.Type.Stamina;
}
