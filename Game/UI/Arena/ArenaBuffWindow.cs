// Shell: the arena's own buff, for which the arena must know its price.
namespace Game.UI;

/// <summary>Sells the next level of a buff: what there is, what there would be, and the price.</summary>
public sealed class ArenaBuffWindow : Window
{
    [Serialize] private UILabel m_currentBuff = null!, m_nextBuff = null!;
    [Serialize] private PriceWidget m_price = null!;
    [Serialize] private UIButton2 m_cancelButton = null!, m_buyButton = null!;

    private ResourcePrice? m_buffPrice;

    public enum Mode { Arena = 0, Mine_Rate = 1, Mine_Army = 2 }

    public Mode CurrentMode { get; set; }

    /// <summary>Whose buff is sold in the mines' modes.</summary>
    public MineState? MineState { get; set; }

    public Action? OnPurchased { get; set; }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = () => Hide();
        BindInputEvent(InputEvent.ButtonBack, m_cancelButton);
        m_buyButton.OnAction = Buy;
    }

    protected override void OnFill()
    {
        if (MineState is not { MineData: { } data } mine)
            return;

        bool isArmy = CurrentMode == Mode.Mine_Army;
        m_buffPrice = isArmy ? mine.GetArmyBuffPrice() : mine.GetRateBuffPrice();
        (ParamBuffConfig buff, int level) = isArmy ? (data.ArmyBuff, mine.ArmyBuff) : (data.RateBuff, mine.RateBuff);
        (string current, string next) = isArmy
            ? ("ArenaBuffWindow_CurrentBuff", "ArenaBuffWindow_NextBuff")
            : ("ArenaBuffWindow_MineCurrentBuff", "ArenaBuffWindow_MineNextBuff");
        m_currentBuff.text = TextStorage.GetText(current, MineBuffWidget.GetPercent(buff, level));
        m_nextBuff.text = TextStorage.GetText(next, MineBuffWidget.GetPercent(buff, level + 1));
        m_price.SetContent(m_buffPrice);
    }

    [Sample]
    private static void Army(ArenaBuffWindow window) =>
        (window.CurrentMode, window.MineState) = (Mode.Mine_Army, MineBriefingWindow.AddSample(isOwned: false));

    [Sample]
    private static void Digging(ArenaBuffWindow window) =>
        (window.CurrentMode, window.MineState) = (Mode.Mine_Rate, MineBriefingWindow.AddSample(isOwned: true));

    private void Buy()
    {
        EventManager.SendNewPlayerAction("arena_buff_purchase");
        Hide();
        if (m_buffPrice == null || !UIHelper.CheckPriceAndShowOffer(m_buffPrice))
            return;

        if (CurrentMode == Mode.Mine_Army)
            MineState?.AddArmyBuff();
        else if (CurrentMode == Mode.Mine_Rate)
            MineState?.AddRateBuff();
        OnPurchased?.Invoke();
    }
}
