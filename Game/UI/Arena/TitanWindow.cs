/*
 * Shows the titan from the state that TitanStateObserverTask holds, and sells the buff for the
 * next battle. OnShow fills the page with what is known, then follows a running request or forces
 * a new one; each request followed gets UpdateContent as its callback. UpdateContent chooses
 * between the battle view and the resting view by CanBeFought, and also runs when the inventory
 * changes. A routine renews only the timers each second. OnHide turns off the refresh, stops the
 * routines and drops the model.
 */
namespace Game.UI;

/// <summary>
/// The season's titan, which a division wears down together: what is left of it, the day's tries, and the buff for the next battle.
/// </summary>
public sealed class TitanWindow : Window
{
    [Serialize] private UILabel m_title = null!, m_description = null!, m_healthPercent = null!, m_buff = null!, m_lifeTimer = null!;
    [Serialize] private UILabel m_stateTimer = null!, m_nextTryChangeTimer = null!, m_inactiveStatus = null!, m_nextSeasonTimer = null!;
    [Serialize] private ModuleWidgetBase m_activeAbility = null!, m_passiveAbility = null!;
    [Serialize] private SceneObject m_battlePanel = null!, m_buffPanel = null!, m_bossView = null!, m_descPanel = null!;
    [Serialize] private SceneObject m_inactivePanel = null!, m_destroyedBanner = null!, m_titanImage = null!;
    [Serialize] private SceneObject? m_halloweenImage;
    [Serialize] private Sprite m_titanPicture = null!;
    [Serialize] private ShipModelWidget m_model = null!;
    [Serialize] private UISlicedProgressBar m_healthBar = null!;
    [Serialize] private PriceWidget m_buffPrice = null!;
    [Serialize] private UIButton2 m_battleButton = null!, m_buyBuffButton = null!, m_leaderboardButton = null!, m_rulesButton = null!;

    private static TitanBattleInfo? Info => TitanStateObserverTask.TitanInfo;
    private static TitanData Rules => GeneralData.Current.Titan;
    private static TitanState State => PlayerData.Current.TitanState;
    /// <summary>
    /// BuffLevel is also the index of the next buff: level 0 offers the first one, and with three
    /// buffs level 3 finds nothing and gives null.
    /// </summary>
    private static TitanBuff? NextBuff => Rules.Buffs.ElementAtOrDefault(State.BuffLevel);

    /// <summary>The percent that the next battle has already.</summary>
    private static int BuffBonus => Rules.Buffs.ElementAtOrDefault(Math.Min(State.BuffLevel, Rules.Buffs.Count) - 1)?.Bonus ?? 0;

    /// <summary>
    /// The pattern also fails without an Info or a TitanDescription, so true means that both are
    /// there.
    /// </summary>
    private static bool CanBeFought => Info is { State: ServiceState.Active, TitanDescription.CurrentHealth: > 0 };

    /// <summary>The share that is left, in percent; empty without a titan.</summary>
    public static string GetHealthValue(TitanDescription? titan) =>
        titan == null ? "" : Figures.Decimal(Math.Clamp(titan.HealthAndShield01, 0, 1) * 100, 3);

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_battleButton.OnAction = () => WindowStack.Instance?.Push<DeckWindow>(window => window.InitTitan(State));
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.Titan);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window =>
        {
            window.CurrentMode = RulesWindow.Mode.Titan_Rules;
            window.HintId = HintStorage.Const.TitanRules?.Id ?? -1;
        });
        m_buyBuffButton.OnAction = BuyBuff;
    }

    protected override void OnShow()
    {
        UpdateContent();
        // Listening starts before ForceUpdate below, so that the start of a new request is not
        // missed.
        Listen(() => TitanStateObserverTask.OnRequestStart += OnRequestStart,
            () => TitanStateObserverTask.OnRequestStart -= OnRequestStart);
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        // A request that is already running announced its start before this window listened, so it
        // is followed by hand. It counts as awaited unless its cause is a mere refresh.
        if (TitanStateObserverTask.LastRequest is { HasFinished: false } running)
            Follow(running, running.UpdateCause != UpdateCause.Refresh);
        else
            TitanStateObserverTask.ForceUpdate();
        StartRoutine(ShowTimeLeft());
    }

    protected override void OnHide()
    {
        // UpdateContent switches the refresh on for a living titan, so it has to be switched off
        // here.
        TitanStateObserverTask.SetRefreshActive(false);
        StopRoutines();
        m_model.DestroyModel();
    }

    [Sample] private static void Typical(TitanWindow window) => SampleModes.Titan();
    [Sample] private static void Destroyed(TitanWindow window) => SampleModes.Titan(durability01: 0);

    /// <summary>
    /// Info is filled by SampleModes.Titan, so that call has to come before the state is changed.
    /// </summary>
    [Sample]
    private static void Gone(TitanWindow window)
    {
        SampleModes.Titan();
        Info!.State = ServiceState.Inactive;
    }

    /// <summary>
    /// The server's time is converted first, so that both sides of the subtraction are on the same
    /// clock: 90 seconds ahead of CurrentTime gives a timer of 90 seconds.
    /// </summary>
    private static string GetTimeLeft(int serverTime) =>
        TimeFormatter.GetTimerString(TimeManager.UtcToLocal(serverTime) - TimeManager.CurrentTime);

    private void BuyBuff()
    {
        // The season may just have ended. The server is being asked, and its answer would take the buff away again.
        if (!CanBeFought)
            return;

        // Asked before the purchase, so that a refusal for want of means, or with no buff left,
        // stays silent. Only a purchase that could have been paid and still failed gives the
        // notice.
        bool isPaid = NextBuff?.Price.CanCharge() == true;
        if (State.PurchaseBuff())
            UpdateContent();
        else if (isPaid)
            Notice.Queue("TitanWindow_BuffFailed", BuffBonus);
    }

    private void OnRequestStart(TitanInfoUpdateRequest request) => Follow(request, TitanStateObserverTask.IsAwaited);

    private void Follow(TitanInfoUpdateRequest request, bool isAwaited) =>
        StartRoutine(PollCover.Behind(this, request, UpdateContent, isAwaited));

    private void UpdateContent()
    {
        // Without valid data the inactive panel stays hidden too, so the page doesn't call the
        // titan gone before the state is known. Nothing below is touched then.
        bool isKnown = TitanStateObserverTask.IsValidData, isAlive = CanBeFought;
        m_descPanel.SetActive(isAlive);
        m_battlePanel.SetActive(isAlive);
        m_bossView.SetActive(isAlive);
        m_inactivePanel.SetActive(isKnown && !isAlive);
        if (!isKnown)
            return;

        ShowTitan(isAlive);
        TitanStateObserverTask.SetRefreshActive(isAlive);
        // CanBeFought has found both Info and its TitanDescription, which the exclamation marks
        // rely on.
        if (isAlive)
            ShowBattle(Info!.TitanDescription!);
        else
            ShowRest();
        UpdateTimers();
    }

    private void ShowTitan(bool isAlive)
    {
        m_titanImage.SetActive(true);
        m_halloweenImage?.SetActive(false);
        m_description.SetTextById("TitanWindow_DescriptionText");
        // Without a boss to show, the title, picture, abilities and model stay as they were.
        if (TitanState.CreateBoss(TitanState.GetTitanId()) is not { } titan)
            return;

        m_title.SetTextById("TitanWindow_Title", titan.Name);
        m_titanPicture.ShowIcon(titan.BaseData?.Icon);
        m_activeAbility.SetContent(titan, ModuleType.Active);
        m_passiveAbility.SetContent(titan, ModuleType.Passive);
        // UpdateContent runs on each inventory change and each answer, so a model that has loaded
        // is kept rather than loaded again.
        if (!isAlive)
            m_model.DestroyModel();
        else if (!m_model.ModelHasLoaded(out _))
            m_model.LoadModel(titan);
        m_model.SetEnabled(isAlive);
    }

    private void ShowBattle(TitanDescription titan)
    {
        m_healthPercent.SetTextById("TitanWindow_HpPercent", GetHealthValue(titan));
        m_healthBar.SetValue(titan.HealthAndShield01);

        // The tries are an inventory resource, which is one reason why OnShow listens to
        // Inventory.OnChanged.
        int lives = PlayerData.Current.Inventory.GetResource(CurrencyType.TitanLife);
        m_lifeTimer.SetTextById("TitanWindow_TryCount", lives, Rules.Lives);
        m_battleButton.isEnabled = lives > 0;
        ShowBuff();
    }

    private void ShowBuff()
    {
        m_buffPanel.SetActive(Rules.BuffEnabled);
        if (!Rules.BuffEnabled)
            return;

        TitanBuff? next = NextBuff;
        // At level 0 the index is -1 and the bonus 0. With three buffs, levels from 3 on read the
        // last one.
        m_buff.text = Figures.Text($"+{BuffBonus}%");
        m_buffPrice.obj.SetActive(next != null);
        // With no next buff the comparison is null == true, which is false, so the button is off.
        m_buyBuffButton.isEnabled = next?.Price.CanCharge() == true;
        if (next != null)
            m_buffPrice.SetContent(next.Price);
    }

    /// <summary>Nobody can fight it: it has been destroyed, or the season rests.</summary>
    private void ShowRest()
    {
        // Health alone decides, so a titan at 0 counts as destroyed even when its state is no
        // longer Active; without a description it counts as gone.
        bool isDestroyed = Info?.TitanDescription is { CurrentHealth: < 1 };
        m_inactiveStatus.SetTextById(isDestroyed ? "TitanWindow_DeadTitle" : "TitanWindow_GoneTitle");
        m_destroyedBanner.SetActive(isDestroyed);
    }

    private IEnumerator ShowTimeLeft()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            UpdateTimers();
            yield return second;
        }
    }

    private void UpdateTimers()
    {
        if (Info is not { } info)
            return;

        if (CanBeFought)
        {
            m_stateTimer.text = GetTimeLeft(info.NextChangeTime);
            m_nextTryChangeTimer.text = GetTimeLeft(info.NextTryTime);
        }
        else
        {
            m_nextSeasonTimer.SetTextById("TitanWindow_NextSeasonTimer", GetTimeLeft(info.NextSeasonStartTime));
        }
    }
}
