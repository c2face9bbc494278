/*
 * Shows one text chosen by LeagueType, which the opener has to set before OnFill runs, and closes
 * by button, back key or a tap on the background.
 */
namespace Game.UI;

/// <summary>Says, once for each kind of league, with how many fleets it fights.</summary>
public sealed class GrandArenaNewDeckWindow : Window
{
    [Serialize] private UILabel m_text = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    public LeagueType LeagueType { get; set; }

    /// <summary>
    /// Built by the same KeyOf as the shown text, so a value added to LeagueType is listed here by
    /// itself and needs a text.
    /// </summary>
    [TextKeys] private static IEnumerable<string> TextKeys => Enum.GetValues<LeagueType>().Select(KeyOf);

    protected override void OnInit()
    {
        m_closeButton.OnAction = () => Hide();
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(() => Hide());
    }

    protected override void OnFill() => m_text.SetTextById(KeyOf(LeagueType));

    [Sample] private static void ThreeFleets(GrandArenaNewDeckWindow window) => window.LeagueType = LeagueType.TRIPLE;

    /// <summary>
    /// The enum's name becomes part of the key: TRIPLE gives GrandArenaNewDeckWindow_TRIPLE, so
    /// renaming a value changes its key.
    /// </summary>
    private static string KeyOf(LeagueType league) => $"GrandArenaNewDeckWindow_{league}";
}
