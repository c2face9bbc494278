/*
 * Shows one ship on one track of the factory and carries a step from its start to its collection.
 * SetContent stores the track, slot and ship id, and UpdateContent draws the whole page from them;
 * OnWindowUpdate repeats that when the slot's state changes, but on a mere tick only
 * SetUpgradeStatus runs. Begin pays and starts, Cancel refunds, and Collect ends the step and
 * plays its effects. While these play, m_isCollecting holds back the other updates and the
 * buttons, so that the old figures stay until the end.
 */
using State = Game.Core.HeroUpgrade.State;

namespace Game.UI;

/// <summary>
/// A ship in its berth: what the factory has made of it, and what the next step brings, takes and costs.
/// Steps are begun, hurried, given up and collected here.
/// </summary>
public sealed class ShipsFactoryUpgradeWindow : Window
{
    /// <summary>
    /// Twice the 0.3 seconds in which the rows pour their bonus, so they are done before
    /// UpdateContent stops their routines and writes the new values.
    /// </summary>
    private const float EFFECT_SECONDS = 0.6f;
    private const int LEVELS_PER_STAR = 5;
    private const string SILVER = "FactoryShipWindow_NextUpgradeSilver", BLUEPRINTS = "FactoryShipWindow_NextUpgradeBlueprints";
    private const string LAMPGLASS = "FactoryShipWindow_NextUpgradeMonocrystal", NOT_ENOUGH = "NotEnough";

    /// <summary>The left plate is broader than the ship window's, so the ship stands further to the right and further off.</summary>
    private static readonly Vector3 s_cameraWay = new(-0.25f, 0, -0.8f);

    private static readonly Event s_eventLightning = Event.Custom5, s_eventPower = Event.Custom9;
    private static readonly Event[] s_eventStars = [Event.Custom15, Event.Custom16, Event.Custom17, Event.Custom18, Event.Custom19];

    [Serialize] private UILabel m_shipName = null!;
    [Serialize] private UILabel m_shipPower = null!;

    /// <summary>The power without the factory, and the factory's share.</summary>
    [Serialize] private UILabel m_shipPowerParts = null!;
    [Serialize] private Sprite m_shipRole = null!;
    [Serialize] private Sprite m_shipFraction = null!;
    [Serialize] private UIButton2 m_cancelButton = null!;
    [Serialize] private UIButton2 m_startStopButton = null!;
    [Serialize] private UILabel m_startStopButtonLabel = null!;
    [Serialize] private FactoryTimerWidget m_timerForLevelUpgrade = null!;
    [Serialize] private FactoryTimerWidget m_timerForRankUpgrade = null!;
    [Serialize] private FactoryLevelWidget m_upgradeForLevel = null!;
    [Serialize] private FactoryLevelWidget m_upgradeForRank = null!;
    [Serialize] private UILabel m_nextUpgradeLabel = null!;
    [Serialize] private ShipRotateWidget m_shipRotation = null!;

    /// <summary>Of the arcs that run over the ship.</summary>
    [Serialize] private Color m_lightningColor = Color.white;
    [Serialize] private ShipWindowUpgrades m_upgrades = null!;
    [Serialize] private List<ShipsFactoryUpgradeParam> m_params = [];
    [Serialize] private SceneObject m_prevButton = null!;
    [Serialize] private SceneObject m_nextButton = null!;

    /// <summary>
    /// Only the id is kept; Ship finds the object for it, and is null while the id is not in the
    /// collection.
    /// </summary>
    private int m_heroId = HeroCollection.INVALID_ID;
    private int m_upgradeSlotIndex;
    private double m_nextUpdateContentTime;
    /// <summary>
    /// The state that SetUpgradeStatus last drew. Since that method stores it, a change that it has
    /// already shown no longer makes OnWindowUpdate redraw the whole page.
    /// </summary>
    private State m_lastUpdateState = State.Invalid;
    /// <summary>
    /// True from the start of the collecting effects until their finally block.
    /// </summary>
    private bool m_isCollecting;

    public static Action? OnShowEvent { get; set; }
    public static Action? OnHideEvent { get; set; }

    public HeroUpgrade.Type UpgradeType { get; private set; }

    /// <summary>A resynchronisation replaces every ship, so it is looked up at each use.</summary>
    public HeroInstance? Ship => PlayerData.WorkingCopy?.HeroCollection.TryGet(m_heroId);

    /// <summary>The arrows have led to another berth, to which a page above should return.</summary>
    private Action<int, int>? OnSlotChanged { get; set; }

    /// <summary>
    /// CostText puts these keys together at run time, so they stand nowhere in the code as whole
    /// literals.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys => [SILVER + NOT_ENOUGH, BLUEPRINTS + NOT_ENOUGH, LAMPGLASS + NOT_ENOUGH];

    private static Inventory Bag => PlayerData.Current.Inventory;
    private UnitUpgradeData Track => HeroUpgrade.GetUpgradeData(UpgradeType);
    private FactoryTimerWidget Timer => UpgradeType == HeroUpgrade.Type.Level ? m_timerForLevelUpgrade : m_timerForRankUpgrade;
    private FactoryLevelWidget Upgrade => UpgradeType == HeroUpgrade.Type.Level ? m_upgradeForLevel : m_upgradeForRank;

    public static void Open(HeroUpgrade.Type type, int heroId, int upgradeSlotIndex) =>
        WindowStack.Instance?.Push<ShipsFactoryUpgradeWindow>(window =>
        {
            // Assigns to the captured parameters of Open. When the stack runs this filling again,
            // it therefore uses the ship and slot that the arrows reached last, not those of the
            // first opening.
            window.OnSlotChanged = (hero, index) =>
            {
                heroId = hero;
                upgradeSlotIndex = index;
            };
            window.SetContent(type, PlayerData.Current.HeroCollection.TryGet(heroId), upgradeSlotIndex);
        });

    public void SetContent(HeroUpgrade.Type type, HeroInstance? ship, int upgradeSlotIndex)
    {
        UpgradeType = type;
        m_upgradeSlotIndex = upgradeSlotIndex;
        // A ship that wasn't found leaves the former id in place.
        m_heroId = ship?.Id ?? m_heroId;
        UpdateContent();
    }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = AskToCancel;
        m_startStopButton.OnAction = OnStartStopButton;
        BindInputEvent(InputEvent.ButtonBack, Close);
    }

    protected override void OnShow()
    {
        // A star that was played on an earlier visit would otherwise still stand at its end.
        foreach (Event star in s_eventStars)
            SampleAnimation(star, SampleMethod.FirstFrame);
        m_upgrades.Clear();
        HangarCore.Instance?.MoveCamera(s_cameraWay);
        ShowModel();
        // Subscribing and unsubscribing are given as a pair, because the event is static and would
        // otherwise go on calling a closed page.
        Listen(() => Inventory.OnChanged += OnInventoryChanged, () => Inventory.OnChanged -= OnInventoryChanged);
        OnShowEvent?.Invoke();
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnHide()
    {
        // Stopping the routines also cuts short the effects of a collection, whose finally block
        // then tidies up.
        StopRoutines();
        HangarCore.Instance?.DestroyModel();
        HangarCore.Instance?.MoveCamera(Vector3.zero);
        OnHideEvent?.Invoke();
    }

    protected override void OnWindowUpdate()
    {
        // Collecting shows the new figures itself, after its effects.
        if (m_isCollecting)
            return;

        State state = HeroUpgrade.GetState(UpgradeType, m_upgradeSlotIndex);
        // A new state can alter the arrows, figures and buttons, so everything is drawn; while
        // work goes on only the time and its bar move.
        if (state != m_lastUpdateState)
            UpdateContent();
        else if (state == State.InProgress && Time.real > m_nextUpdateContentTime)
            SetUpgradeStatus();
    }

    /// <summary>
    /// FactorySamples.Fill leaves slot 2 free, keeps slot 0 at work and finishes slot 1; the
    /// samples pick their slot by that.
    /// </summary>
    [Sample]
    private static void NextLevel(ShipsFactoryUpgradeWindow window) => Show(window, HeroUpgrade.Type.Level, slot: 2);

    [Sample]
    private static void Working(ShipsFactoryUpgradeWindow window) => Show(window, HeroUpgrade.Type.Rank, slot: 0);

    [Sample]
    private static void Finished(ShipsFactoryUpgradeWindow window) => Show(window, HeroUpgrade.Type.Level, slot: 1);

    [Sample]
    private static void NothingLeft(ShipsFactoryUpgradeWindow window)
    {
        FactorySamples.Fill();
        HeroInstance ship = PlayerData.Current.HeroCollection.Heroes[2];
        // The slot is free, but the level is at its maximum, so the timer says that no step is
        // left.
        HeroUpgrade.SetUpgradeLevel(HeroUpgrade.Type.Level, ship, HeroUpgrade.GetUpgradeData(HeroUpgrade.Type.Level).MaxLevel);
        window.SetContent(HeroUpgrade.Type.Level, ship, 2);
    }

    private static void Show(ShipsFactoryUpgradeWindow window, HeroUpgrade.Type type, int slot)
    {
        FactorySamples.Fill();
        window.SetContent(type, PlayerData.Current.HeroCollection.Heroes[slot], slot);
    }

    /// <summary>
    /// Picks the variant of the text for a price that can't be paid. With 3 of 5 blueprints the key
    /// ends in NotEnough and the values are 3 and 5.
    /// </summary>
    private static string CostText(string key, bool isEnough, params object[] values) =>
        TextStorage.GetText(isEnough ? key : key + NOT_ENOUGH, values);

    private void UpdateContent()
    {
        // Without a ship the last drawn state isn't stored either, so a redraw that was due to a
        // new state is tried again at the next update.
        if (Ship is not { } ship)
            return;

        m_timerForLevelUpgrade.obj.SetActive(UpgradeType == HeroUpgrade.Type.Level);
        m_timerForRankUpgrade.obj.SetActive(UpgradeType == HeroUpgrade.Type.Rank);
        m_upgradeForLevel.obj.SetActive(UpgradeType == HeroUpgrade.Type.Level);
        m_upgradeForRank.obj.SetActive(UpgradeType == HeroUpgrade.Type.Rank);
        m_shipName.text = ship.Name;
        m_shipRole.ShowIcon(ship.HeroData?.Role?.Icon, Color.white);
        m_shipFraction.ShowIcon(ship.HeroData?.Faction?.Icon, ship.HeroData?.Faction?.Color ?? Color.white);
        SetPower(ship);
        SetParams(ship);
        Upgrade.SetContent(ship, HeroUpgrade.GetUpgradeLevel(UpgradeType, ship), Track.MaxLevel);
        SetUpgradeStatus();
        SetPrevNextButtons();
    }

    /// <summary>A purchase may bring what the next step still lacked.</summary>
    private void OnInventoryChanged()
    {
        // Paying and refunds can raise this event too; during the effects the status has to wait
        // for the finally block.
        if (!m_isCollecting)
            SetUpgradeStatus();
    }

    private void ShowModel()
    {
        if (HangarCore.Instance is not { } hangar || Ship is not { } ship)
            return;

        hangar.LoadModel(ship);
        // The rotation must be given the new model after each load, as it would otherwise go on
        // turning the previous one.
        m_shipRotation.SetObject(hangar.ShipView?.obj);

        // The lightning of an upgrade plays on the shell, which nothing has drawn before.
        AssetGPUPreloader.Preload(hangar.ShipView?.Behaviour.Shell?.MeshFilter.sharedMesh);
    }

    /// <summary>Only the track that is shown counts as the factory's share.</summary>
    private void SetPower(HeroInstance ship)
    {
        bool isLevel = UpgradeType == HeroUpgrade.Type.Level;
        long without = Figures.Whole(
            ship.GetPowerForLevel(ship.Level, isLevel ? 0 : ship.UpgradeLevel, isLevel ? ship.RankUpgradeLevel : 0, 0));
        long full = Figures.Whole(ship.GetPowerForLevel(ship.Level, ship.UpgradeLevel, ship.RankUpgradeLevel, ship.ExtraUpgradeLevel));
        m_shipPower.text = Figures.Grouped(full);
        // The second part is the difference of the two whole numbers, not a rounded value of its
        // own, so the parts add up to the total shown above.
        m_shipPowerParts.text = $"{Figures.Grouped(without)} + {Figures.Grouped(full - without)}";
    }

    /// <summary>
    /// Works out each row from three values of the ship. On the level track, at level 3 and rank
    /// level 2, they are taken at (0, 2), (3, 2) and (4, 2): the first is the base, the gap to the
    /// second is the current bonus, and the gap to the third is the next one. The rank track varies
    /// the other number.
    /// </summary>
    private void SetParams(HeroInstance ship)
    {
        bool isLevel = UpgradeType == HeroUpgrade.Type.Level;
        int level = ship.UpgradeLevel;
        int rank = ship.RankUpgradeLevel;
        int upgradeLevel = isLevel ? level : rank;
        m_nextUpgradeLabel.obj.SetActive(upgradeLevel < Track.MaxLevel);
        foreach (ShipsFactoryUpgradeParam row in m_params)
        {
            float? without = isLevel ? ValueAt(0, rank) : ValueAt(level, 0);
            float? current = ValueAt(level, rank);
            float? next = isLevel ? ValueAt(level + 1, rank) : ValueAt(level, rank + 1);
            // A value that the ship lacks is null and makes both bonuses 0. At the end of the
            // track the next level lies beyond the maximum, but the row then hides that bonus.
            row.SetContent(UpgradeType, row.Param, without, (current - without) ?? 0, (next - current) ?? 0, upgradeLevel);

            // Evaluates the parameter as if the ship had these levels. Cut is applied before the
            // subtraction, so the bonuses are differences of cut values.
            float? ValueAt(int atLevel, int atRank) =>
                ship.AtUpgradeLevels(atLevel, atRank, 0, () => ShipFigures.ValueOf(ship, row.Param)) is { } value
                    ? ShipFigures.Cut(row.Param, value) : null;
        }
    }

    /// <summary>
    /// Draws only what depends on the slot's state and the inventory: the buttons and the timer. It
    /// is cheap enough for ticks and serves as the callback of the boost window.
    /// </summary>
    private void SetUpgradeStatus()
    {
        HeroUpgrade.SlotInfo info = HeroUpgrade.GetSlotInfo(UpgradeType, m_upgradeSlotIndex);
        m_lastUpdateState = info.State;
        m_nextUpdateContentTime = Time.real + HeroUpgrade.MillisecondsLeftForNextTick;
        // A missing ship counts as one at the end of its track, so that no step can be started for
        // it.
        int level = Ship is { } ship ? HeroUpgrade.GetUpgradeLevel(UpgradeType, ship) : Track.MaxLevel;
        bool canStart = info.State == State.Empty && level < Track.MaxLevel, isBusy = info.State is State.InProgress or State.Complete;
        m_cancelButton.obj.SetActive(canStart || isBusy);
        // The button is visible but disabled before the start and after the end, as only running
        // work can be given up.
        m_cancelButton.isEnabled = info.State == State.InProgress;
        m_startStopButton.obj.SetActive(canStart || isBusy);
        m_startStopButtonLabel.SetTextById(info.State switch
        {
            State.InProgress => "Button_SpeedUp",
            State.Complete => "Button_Complete",
            _ => "FactoryShipWindow_StartUpgrade",
        });
        // A locked or unknown slot goes to ShowProgress as well, which then hides bar, price and
        // finished note alike.
        if (info.State == State.Empty)
            ShowNextStep(canStart ? Track.GetCostConfig(m_heroId, level + 1) : null);
        else
            Timer.ShowProgress(info);
    }

    /// <summary>
    /// Writes duration and price of the step, or the finished note when there is none.
    /// </summary>
    private void ShowNextStep(UnitUpgradeData.CostConfig? step)
    {
        if (step is null)
        {
            Timer.ShowNext("", costs: null);
            return;
        }

        // The boosts are already taken off the configured time, and what is left may be zero; the
        // step is then announced as instant.
        long seconds = FactoryRules.GetDuration(step.TimeMin, HeroUpgrade.Boost01);
        string time = seconds > 0 ? FactoryFigures.Time(seconds) : TextStorage.GetText("FactoryShipWindow_Instant");
        int blueprints = Ship?.HeroData is { } design ? Bag.GetCount(design.BlueprintId) : 0,
            lampglass = Bag.GetResource(CurrencyType.Monocrystal);
        // The rank track costs silver and blueprints, Start and Start2; the level track costs only
        // lampglass, so its second text stays empty. Blueprints and lampglass show the stock
        // beside the price, silver the price alone.
        Timer.ShowNext(TextStorage.GetText("FactoryShipWindow_NextUpgradeTimer", time), UpgradeType == HeroUpgrade.Type.Rank
            ? (CostText(SILVER, Bag.GetResource(CurrencyType.Silver) >= step.Start, Figures.Grouped(step.Start)),
                CostText(BLUEPRINTS, blueprints >= step.Start2, blueprints, step.Start2))
            : (CostText(LAMPGLASS, lampglass >= step.Start, lampglass, step.Start), ""));
    }

    /// <summary>
    /// Leads the arrows to the nearest occupied slots on either side, without going round. With
    /// slots 0 and 2 busy and slot 1 shown, they lead to 0 and 2; from slot 2 only the back arrow
    /// is left.
    /// </summary>
    private void SetPrevNextButtons()
    {
        int[] busy = [.. Enumerable.Range(0, HeroUpgrade.GetUpgradeSlots(UpgradeType).Count)
            .Where(index => HeroUpgrade.GetState(UpgradeType, index) is State.InProgress or State.Complete)];
        // The default must be -1, because 0 is a real slot.
        Bind(m_prevButton, busy.LastOrDefault(index => index < m_upgradeSlotIndex, -1));
        Bind(m_nextButton, busy.FirstOrDefault(index => index > m_upgradeSlotIndex, -1));

        void Bind(SceneObject button, int index)
        {
            button.SetActive(index != -1);
            GetEventListener(button).onClick = _ => SwitchTo(index);
            GetEventListener(button).IsTappedOn = true;
        }
    }

    private void SwitchTo(int index)
    {
        // The slot is looked up again, since it may have been emptied after the arrows were bound.
        if (m_isCollecting || PlayerData.Current.HeroCollection.TryGet(HeroUpgrade.GetSlotInfo(UpgradeType, index).HeroId) is not { } ship)
            return;

        // Open's captured values are moved along before the page changes, so that a later refill
        // comes back to this slot.
        OnSlotChanged?.Invoke(ship.Id, index);
        SetContent(UpgradeType, ship, index);
        ShowModel();
        OnShowEvent?.Invoke();
    }

    private void AskToCancel() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = UpgradeType == HeroUpgrade.Type.Rank ? "FactoryShipWindow_CancelWarning2" : "FactoryShipWindow_CancelWarning";
        dialog.AcceptKey = "FactoryShipWindow_ButtonCancel";
        dialog.CancelKey = "FactoryShipWindow_ButtonBack";
        dialog.OnAcceptClick = Cancel;
    });

    private void Cancel()
    {
        if (Ship is not { } ship)
            return;

        // The level rises only when a step is collected, so level + 1 is still the step under way,
        // and its price is the one that was paid.
        List<ItemPack> costs = HeroUpgrade.GetStartCost(UpgradeType, ship.Id, HeroUpgrade.GetUpgradeLevel(UpgradeType, ship) + 1);
        // The work may have ended while the question was open. If Cancel refuses, nothing is
        // refunded and the page is only redrawn.
        if (HeroUpgrade.Cancel(UpgradeType, m_upgradeSlotIndex))
        {
            costs.ForEach(cost => Bag.Add(new ItemPack(cost.Id, FactoryRules.GetRefund(cost.Count))));
            DataSync.SaveSoon();
        }

        UpdateContent();
    }

    private void OnStartStopButton()
    {
        if (m_isCollecting || Ship is not { } ship)
            return;

        // Goes by the state at the click, not by the button's label, which may be a moment old.
        switch (HeroUpgrade.GetState(UpgradeType, m_upgradeSlotIndex))
        {
            case State.Complete:
                Collect(ship);
                break;
            case State.InProgress:
                ShipsFactoryBuffWindow.Open(UpgradeType, m_upgradeSlotIndex, SetUpgradeStatus);
                break;
            case State.Empty when HeroUpgrade.GetUpgradeLevel(UpgradeType, ship) < Track.MaxLevel:
                Begin(ship);
                break;
        }
    }

    private void Begin(HeroInstance ship)
    {
        List<ItemPack> costs = HeroUpgrade.GetStartCost(UpgradeType, ship.Id, HeroUpgrade.GetUpgradeLevel(UpgradeType, ship) + 1);
        // The whole price is checked before anything is taken, so a step is never paid in part.
        // The first pack that falls short decides what is offered.
        if (costs.Find(cost => Bag.GetCount(cost.Id) < cost.Count) is { } missing)
        {
            OfferMissing(ship, missing);
            return;
        }

        // Payment follows only a successful start; a refusal leaves the inventory as it was.
        if (!HeroUpgrade.Start(UpgradeType, m_upgradeSlotIndex, ship.Id))
            return;

        costs.ForEach(cost => Bag.Remove(cost.Id, cost.Count));
        DataSync.SaveSoon();

        // Back leads to the factory, not to the choice that has been made.
        WindowStack.Instance?.RemoveAll(task => task.WindowType == typeof(ShipsFactoryFleetWindow));
        UpdateContent();
        // A step without duration is complete as soon as it has started, and is collected without
        // another click.
        if (HeroUpgrade.GetState(UpgradeType, m_upgradeSlotIndex) == State.Complete)
            Collect(ship);
    }

    private void OfferMissing(HeroInstance ship, ItemPack missing)
    {
        // On the level track any shortage leads to the inventory. On the rank track it depends on
        // the missing item, and one that is neither silver nor a blueprint offers nothing.
        if (UpgradeType == HeroUpgrade.Type.Level)
            WindowStack.Instance?.Push<InventoryWindow>();
        else if (missing.Id == CurrencyStorage.Const.SilverId)
            UIHelper.ShowSilverOffer(missing.Count);
        else if (missing.ItemData is { IsBlueprint: true })
            UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: true);
    }

    private void Collect(HeroInstance ship)
    {
        // Has to be made before End raises the ship's level; SetCurrent later gives it the ship as
        // it is afterwards.
        var gains = new ShipUpgradeText(ship);
        if (!HeroUpgrade.End(UpgradeType, m_upgradeSlotIndex))
            return;

        DataSync.LocalSaveAll();
        StartRoutine(PlayUpgradeEffects(ship, gains));
    }

    private IEnumerator PlayUpgradeEffects(HeroInstance ship, ShipUpgradeText gains)
    {
        m_isCollecting = true;
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            // The rows still hold the bonuses from before the step, which is what they pour from.
            // An UpdateContent ahead of this would show the result at once.
            m_params.ForEach(row => row.PlayUpgradeEffect());
            if (UpgradeType == HeroUpgrade.Type.Rank)
                PlayAnimation(s_eventStars[Math.Max(ship.RankUpgradeLevel - 2, 0) / LEVELS_PER_STAR % s_eventStars.Length]);
            gains.SetCurrent(ship);
            gains.Push(m_upgrades);
            HangarCore.Instance?.PlayLightning(m_lightningColor);
            PlayAnimation(s_eventLightning);
            yield return Wait.Seconds(EFFECT_SECONDS);
        }
        finally
        {
            // Also when the page is closed meanwhile: nothing else would take the blocker down.
            m_isCollecting = false;
            // Now the rows get the new base for the step after this one, and the level, power and
            // buttons catch up with the collected slot.
            UpdateContent();
            PlayAnimation(s_eventPower);
            UICore.Instance.HideWindow<ColliderWindow>();
        }
    }
}
