/*
 * Sells a single buff step through a window that works in three modes. Its opener sets the mode,
 * the callback and, for a mine, the mine itself. Filling the window turns these into a price and
 * the two labels, and buying checks that price, adds the step and calls back. Hiding clears what
 * the opener set, so nothing carries over to the next showing.
 */
namespace Game.UI;

/// <summary>Sells the next step of a buff: the arena's for the season, or one of a mine's two.</summary>
public sealed class ArenaBuffWindow : Window
{
    [Serialize] private UILabel m_currentBuff = null!, m_nextBuff = null!;
    [Serialize] private SceneObject m_arrow = null!;
    [Serialize] private PriceWidget m_price = null!;
    [Serialize] private UIButton2 m_cancelButton = null!, m_buyButton = null!;

    /// <summary>
    /// Set while the window is filled and left alone by OnAfterHide, because Buy still reads it
    /// after hiding.
    /// </summary>
    private SyncPriceBase? m_buffPrice;

    public enum Mode { Arena = 0, Mine_Rate = 1, Mine_Army = 2 }

    /// <summary>
    /// Both mine modes also need MineState with its MineData; without them OnFill skips ShowMine.
    /// </summary>
    public Mode CurrentMode { get; set; }

    /// <summary>The mine whose buff is sold.</summary>
    public MineState? MineState { get; set; }

    /// <summary>
    /// Runs after the step is added, not when the player cancels or the purchase stops early.
    /// </summary>
    public Action? OnPurchased { get; set; }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = () => Hide();
        BindInputEvent(InputEvent.ButtonBack, m_cancelButton);
        m_buyButton.OnAction = Buy;
    }

    protected override void OnFill()
    {
        if (CurrentMode == Mode.Arena)
            ShowArena(PlayerData.Current.ArenaState);
        else if (MineState is { MineData: { } data } mine)
            ShowMine(mine, data);

        // The first step replaces nothing.
        bool hasCurrent = m_currentBuff.text.Length > 0;
        // An empty current label is the sign that there is no earlier step, so ShowArena or
        // ShowMine has to write it first.
        m_currentBuff.obj.SetActive(hasCurrent);
        m_arrow.SetActive(hasCurrent);
        m_nextBuff.alignment = hasCurrent ? TextAlign.Left : TextAlign.Center;

        m_price.SetContent(m_buffPrice);
        m_buyButton.isEnabled = m_buffPrice != null;
    }

    protected override void OnAfterHide()
    {
        CurrentMode = Mode.Arena;
        MineState = null;
        OnPurchased = null;
    }

    /// <summary>
    /// No buff yet: the current label and the arrow are hidden and the next step is centred.
    /// </summary>
    [Sample]
    private static void FirstStep(ArenaBuffWindow window) => SampleModes.Arena().ArenaBuff = null;

    [Sample]
    private static void Season(ArenaBuffWindow window) => SampleModes.Arena().ArenaBuff = new PlayerBuff { Multiplier = 2, Percent = 5 };

    [Sample]
    private static void MineRate(ArenaBuffWindow window)
    {
        window.CurrentMode = Mode.Mine_Rate;
        window.MineState = MineBriefingWindow.AddSample(isOwned: true);
    }

    private void ShowArena(ArenaState arena)
    {
        m_buffPrice = arena.GetBuffPrice();
        m_currentBuff.text = arena.ArenaBuff is { } buff ? TextStorage.GetText("ArenaBuffWindow_CurrentBuff", buff.BuffInPercent) : "";
        // The label gives the total after buying, not the step alone: 10% owned and a step of 5
        // show 15, and with no buff yet just 5.
        m_nextBuff.SetTextById("ArenaBuffWindow_NextBuff", arena.GetBuffValue() + (arena.ArenaBuff?.BuffInPercent ?? 0));
    }

    private void ShowMine(MineState mine, Mine data)
    {
        // This one flag picks the buff, its level, the price and the texts, so that they all speak
        // of the same buff.
        bool isRate = CurrentMode == Mode.Mine_Rate;
        (ParamBuffConfig buff, int level) = isRate ? (data.RateBuff, mine.RateBuff) : (data.ArmyBuff, mine.ArmyBuff);
        m_buffPrice = isRate ? mine.GetRateBuffPrice() : mine.GetArmyBuffPrice();
        (string current, string next) = isRate
            ? ("ArenaBuffWindow_MineCurrentBuff", "ArenaBuffWindow_MineNextBuff")
            : ("ArenaBuffWindow_CurrentBuff", "ArenaBuffWindow_NextBuff");
        m_currentBuff.SetTextById(current, MineBuffWidget.GetPercent(buff, level));
        m_nextBuff.SetTextById(next, MineBuffWidget.GetPercent(buff, level + 1));
    }

    private void Buy()
    {
        EventManager.SendNewPlayerAction("arena_buff_purchase");
        // Copied before Hide, since OnAfterHide resets these three properties and the purchase
        // below still needs them.
        Mode mode = CurrentMode;
        MineState? mine = MineState;
        Action? onPurchased = OnPurchased;
        Hide();

        // The question whether the mine still stands also ends one whose event is over.
        if (mine is not null && PlayerData.Current.Mines.GetState(mine.EpisodeId) != mine)
        {
            Notice.Queue("GameplayEventsWindow_Ended");
            return;
        }

        if (m_buffPrice is not { } price || !UIHelper.CheckPriceAndShowOffer(price))
            return;

        if (mode == Mode.Arena)
            PlayerData.Current.ArenaState.AddBuff(forFree: false);
        else if (mode == Mode.Mine_Rate)
            mine?.AddRateBuff();
        else
            mine?.AddArmyBuff();
        // Comes after the step is added, so that a callback such as ArenaWindow.UpdateBuffs reads
        // the new percentage.
        onPurchased?.Invoke();
    }
}
