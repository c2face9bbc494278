/*
 * Handles the module panels of the ship window: the rank, level and info tabs, the part slots,
 * equipping everything at once and the effects that follow. Clicks are turned into input events,
 * and the handlers bound in InitModules do the work, so a click and a key take the same path.
 * ShowModules draws everything from the ship and the mode kept in Context. When an upgrade
 * succeeds, the panel calls back with a copy of the ship from before, and a routine plays the
 * effect and ends in ShowGains. Upgrades and equipping are refused while m_blockers is above zero.
 */
namespace Game.UI;

// The ship's modules: their panels in three tabs, and what plays after an upgrade.
public sealed partial class ShipWindow
{
    private const float LEVEL_SECONDS = 0.9f;
    /// <summary>
    /// Packs a module type and a slot index into the one number that an input event carries: type 2
    /// and slot 1 give 201, which splits again into 201 / 100 = 2 and 201 % 100 = 1. Slot indexes
    /// must therefore stay below 100.
    /// </summary>
    private const int SLOTS_PER_TYPE = 100;

    private static readonly Event s_eventRankUp = Event.Custom1, s_eventLevelUp = Event.Custom5, s_eventEquipped = Event.Custom20;

    /// <summary>All that stands beside the modules goes dim, and comes back.</summary>
    private static readonly Event s_eventStepBack = Event.Custom12, s_eventStepForward = Event.Custom13;
    private static readonly Color s_moduleLightning = new(0.45f, 0.85f, 1, 1), s_rarityLightning = new(1, 0.8f, 0.35f, 1);

    [Serialize] private List<ModuleWidget> m_modules = [];

    /// <summary>Accompanies every upgrade of a module.</summary>
    [Serialize] private Form m_moduleCommonEffect = null!;
    [Serialize] private UILabel m_upgradePointsTimer = null!;
    [Serialize] private UILabel m_upgradePoints = null!;
    [Serialize] private UILabel m_upgradePointsStatus = null!;
    [Serialize, GameTag(Tag_UIForm.ShipWindow_RankCheckbox)] private UICheckbox m_moduleRankUpgradeCheckbox = null!;
    [Serialize] private NotificationWidget m_moduleRankUpgradeNotif = null!;
    [Serialize, GameTag(Tag_UIForm.ShipWindow_LevelCheckbox)] private UICheckbox m_moduleLevelUpgradeCheckbox = null!;
    [Serialize] private NotificationWidget m_moduleLevelUpgradeNotif = null!;
    [Serialize] private UICheckbox m_shipInfoCheckbox = null!;
    [Serialize] private SceneObject m_moduleRankPanel = null!;
    [Serialize] private SceneObject m_moduleLevelPanel = null!;
    [Serialize] private ShipWindowInfoWidget m_shipInfo = null!;
    [Serialize] private SceneObject m_passiveLock = null!;
    [Serialize] private UILabel m_passiveLockLabel = null!;
    [Serialize] private UIButton2 m_modulePointsTooltipButton = null!;
    [Serialize] private UIButton2 m_insertAllItemsButton = null!;
    [Serialize] private float m_moduleRankUpgradeEffectDelay1 = 1.1f;
    [Serialize] private float m_moduleRankUpgradeEffectDelay2 = 1;

    /// <summary>
    /// The latest level effect, kept so that the next one can stop it and
    /// ModuleUpgradeEffectPlaying can ask whether it is done.
    /// </summary>
    private Routine? m_levelEffect;
    /// <summary>
    /// True only while a confirmed plan is being put on the ship and its items are taken from the
    /// bag, when the two do not match yet.
    /// </summary>
    private bool m_isEquipping;
    /// <summary>
    /// The seconds left that were last read for the points timer; -1 until UpdateUpgradePoints has
    /// run.
    /// </summary>
    private int m_secondsToPoint = -1;

    public bool RankUpgradeEffectPlaying { get; private set; }
    public bool ModuleUpgradeEffectPlaying => m_levelEffect is { done: false };

    [GameTag(Tag_UIForm.ShipWindow_MActive_Part01, Tag_UIForm.ShipWindow_MActive_Part02, Tag_UIForm.ShipWindow_MActive_Part03)]
    public IReadOnlyList<ModulePartWidget> ActiveModuleParts => PanelOf(ModuleType.Active).Parts;

    [GameTag(Tag_UIForm.ShipWindow_MAuto_Part01, Tag_UIForm.ShipWindow_MAuto_Part02, Tag_UIForm.ShipWindow_MAuto_Part03)]
    public IReadOnlyList<ModulePartWidget> AutoModuleParts => PanelOf(ModuleType.Auto).Parts;

    [GameTag(Tag_UIForm.ShipWindow_MPassive_Part01, Tag_UIForm.ShipWindow_MPassive_Part02, Tag_UIForm.ShipWindow_MPassive_Part03)]
    public IReadOnlyList<ModulePartWidget> PassiveModuleParts => PanelOf(ModuleType.Passive).Parts;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageRankActive)]
    public Form ActiveModuleUpgradeRank => PanelOf(ModuleType.Active).UpgradeRankButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageRankAuto)]
    public Form AutoModuleUpgradeRank => PanelOf(ModuleType.Auto).UpgradeRankButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageRankPassive)]
    public Form PassiveModuleUpgradeRank => PanelOf(ModuleType.Passive).UpgradeRankButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageLevelActive)]
    public Form ActiveModuleUpgradeLevel => PanelOf(ModuleType.Active).UpgradeLevelButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageLevelAuto)]
    public Form AutoModuleUpgradeLevel => PanelOf(ModuleType.Auto).UpgradeLevelButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageLevelPassive)]
    public Form PassiveModuleUpgradeLevel => PanelOf(ModuleType.Passive).UpgradeLevelButton;

    [GameTag(Tag_UIForm.ShipWindow_UpgrageLevelProtect)]
    public Form ProtectionModuleUpgradeLevel => PanelOf(ModuleType.Protection).UpgradeLevelButton;

    public void SetModuleMode(ModuleWidget.Mode mode)
    {
        // The mode lives in the context, not in the window, so it stays with the ship being shown.
        // Without a context there is nowhere to keep it.
        Context?.ModuleMode = mode;
        UpdateContent();
    }

    /// <summary>
    /// Expects a panel for the type; with none, Find gives null and the caller fails on it. Types
    /// that come from input go through OnPanel, which checks for that.
    /// </summary>
    private ModuleWidget PanelOf(ModuleType type) => m_modules.Find(panel => panel.ModuleType == type)!;

    private void InitModules()
    {
        BindInputEvent(InputEvent.SelectSlot, type => Upgrade((ModuleType)type));
        // Undoes the packing from OnSlotClick: the quotient is the module type, the remainder the
        // slot.
        BindInputEvent(InputEvent.SelectAlternativeSlot, code =>
            OnPanel((ModuleType)(code / SLOTS_PER_TYPE), panel => panel.TryEquipPart(code % SLOTS_PER_TYPE)));
        BindInputEvent(InputEvent.Switch, mode =>
        {
            SetModuleMode((ModuleWidget.Mode)mode);
            SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        });
        BindTab(m_moduleRankUpgradeCheckbox, ModuleWidget.Mode.Rank);
        BindTab(m_moduleLevelUpgradeCheckbox, ModuleWidget.Mode.Level);
        BindTab(m_shipInfoCheckbox, ModuleWidget.Mode.Info);
        foreach (ModuleWidget panel in m_modules)
            Bind(panel);
        m_insertAllItemsButton.OnAction = EquipAll;
        m_modulePointsTooltipButton.OnAction = () => ExplainCurrency(
            "ship_window_module_currency_tooltip", CurrencyStorage.Const.ModuleUpgradePointsId, m_modulePointsTooltipButton);
    }

    private void BindTab(UICheckbox tab, ModuleWidget.Mode mode) => tab.onStateChange = (_, source) =>
    {
        if (mode == ModuleWidget.Mode.Info)
            EventManager.SendNewPlayerAction("ship_window_ship_info");
        // Only a real click asks for another mode. ShowModules ticks the boxes from code, and
        // reacting to that as well could send the window round in a circle.
        if (source == UICheckbox.Source.Click)
            TriggerInput(InputEvent.Switch, (int)mode);
    };

    private void Bind(ModuleWidget panel)
    {
        panel.OnUpgradeClick = () => TriggerInput(InputEvent.SelectSlot, (int)panel.ModuleType);
        for (int i = 0; i < panel.Parts.Count; i++)
        {
            // Each handler needs its own copy: the loop variable is shared, so all of them would
            // otherwise see its final value, Parts.Count, which is past the last slot.
            int index = i;
            GetEventListener(panel.Parts[i]).onClick = _ => OnSlotClick(panel, index);
        }

        panel.OnLevelUpgrade = (before, type) =>
        {
            EventManager.SendNewPlayerAction("ship_window_module_level_upgrade");
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipFirmware);
            // Level upgrades do not block the window, so the next may come during the effect of
            // the last. Stopping that one keeps two from playing over each other.
            StopRoutine(m_levelEffect);
            m_levelEffect = StartRoutine(OnModuleLevelUpgradeEffectRoutine(before, type));
        };
        panel.OnRankUpgrade = (before, type) =>
        {
            EventManager.SendNewPlayerAction("ship_window_module_rank_upgrade");
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipModuleRank);
            // Unlike a level upgrade, this one dims the surroundings and runs through WhileBlocked
            // for its whole length.
            StartRoutine(WhileBlocked(BesideDimmed(OnModuleRankUpgradeEffectRoutine(before, type))));
        };
    }

    private void OnPanel(ModuleType type, Action<ModuleWidget> act)
    {
        // The common gate for input: nothing happens while the window is blocked, without a
        // context, or for a type that has no panel.
        if (m_blockers == 0 && Context is not null && m_modules.Find(panel => panel.ModuleType == type) is { } panel)
            act(panel);
    }

    private void Upgrade(ModuleType type) => OnPanel(type, panel =>
    {
        // Context cannot be null here, since OnPanel has checked it just before calling.
        if (Context!.ModuleMode == ModuleWidget.Mode.Level)
            panel.TryUpgradeModuleLvl();
        else
            panel.TryIncreaseRank();
    });

    private void OnSlotClick(ModuleWidget panel, int index)
    {
        ModulePartWidget slot = panel.Parts[index];
        // An empty slot asks to be filled, by way of the input event so that OnPanel's checks
        // apply. A filled one only shows its part in a tooltip fixed to the slot.
        if (!slot.IsEquipped)
            TriggerInput(InputEvent.SelectAlternativeSlot, (int)panel.ModuleType * SLOTS_PER_TYPE + index);
        else
            ModalWindowManager.Instance.AddModalTask<ItemTooltipWindow>(tooltip =>
            {
                tooltip.Item = slot.Item;
                tooltip.StickTo = slot.transform;
            });
    }

    private void ShowModules(HeroInstance ship, CContext context)
    {
        ModuleWidget.Mode mode = context.ModuleMode;
        bool isInfo = mode == ModuleWidget.Mode.Info;
        m_moduleRankUpgradeCheckbox.setChecked(mode == ModuleWidget.Mode.Rank, tween: false);
        m_moduleLevelUpgradeCheckbox.setChecked(mode == ModuleWidget.Mode.Level, tween: false);
        m_shipInfoCheckbox.setChecked(isInfo, tween: false);
        foreach (ModuleWidget panel in m_modules)
        {
            // On the info tab the panels are hidden but still receive context, mode and ship, so
            // none of them keeps an earlier ship. Only the drawing is spared.
            panel.obj.SetActive(!isInfo);
            panel.Context = context;
            panel.CurrentMode = mode;
            panel.Ship = ship;
            if (!isInfo)
                panel.UpdateContent();
        }

        m_passiveLock.SetActive(!ship.IsPassiveAvailable);
        m_passiveLockLabel.text = ModuleWidgetBase.LockedText;
        m_shipInfo.obj.SetActive(isInfo);
        m_shipInfo.Ship = ship;
        m_shipInfo.UpdateContent();
        m_moduleLevelPanel.SetActive(mode == ModuleWidget.Mode.Level);
        m_moduleRankPanel.SetActive(mode == ModuleWidget.Mode.Rank);
        // This plan is made only to be counted: the button works when at least one slot could be
        // filled from the bag. EquipAll makes its own.
        m_insertAllItemsButton.isEnabled = new EquipPlan(ship, Bag).Slots.Count > 0;
        UpdateUpgradePoints();
    }

    private void UpdateUpgradePoints()
    {
        CyclicResourceRegen points = CyclicResourceRegen.ModuleUpgradePointRegen;
        m_secondsToPoint = points.SecondsLeft;
        m_upgradePoints.text = Figures.Grouped(points.Count);
        m_upgradePointsStatus.SetTextById("ShipWindow_FirmwarePoint", points.Count, points.MaxCount);

        // An empty line would push the one above it out of the middle.
        bool isWaiting = TimersInfo.TimerExists(points.TimerId);
        m_upgradePointsTimer.obj.SetActive(isWaiting);
        m_upgradePointsTimer.text = isWaiting
            ? TextStorage.GetText("ShipWindow_UpgradePointsTimer", TimeFormatter.GetTimerString(m_secondsToPoint - 1))
            : "";
    }

    private void EquipAll()
    {
        if (m_blockers > 0 || Context is not { Ship: var ship })
            return;

        EventManager.SendNewPlayerAction("ship_window_equip_all");
        var plan = new EquipPlan(ship, Bag);
        // Both are copies, so the preview can equip one of them while the real ship stays as it is
        // until the player confirms.
        HeroInstance before = ship.Clone(), after = ship.Clone();
        plan.Equip(after, fakeEquip: true);
        ModalWindowManager.Instance.AddModalTask<LargeShipAutoUpgradeWindow>(window =>
        {
            // The very plan that was previewed is carried out, so what is used up matches what the
            // player agreed to.
            window.OnConfirm = () => OnAutoEquipConfirmed(plan);
            window.SetContent(before, after, plan.UsedItems);
        });
    }

    private void OnAutoEquipConfirmed(EquipPlan plan)
    {
        if (Context is not { Ship: var ship })
            return;

        // The ship or the bag may have changed while the question was open. A plan that no longer
        // holds is dropped, and the window is redrawn without equipping or paying.
        if (!plan.IsStillValid())
        {
            UpdateContent();
            return;
        }

        // Must be made before the plan changes the ship, as it holds the old values that ShowGains
        // later compares with.
        var upgrade = new ShipUpgradeText(ship);
        m_isEquipping = true;
        try
        {
            plan.Equip(ship, fakeEquip: false);
            foreach ((int id, int count) in plan.UsedItems)
                Bag.Remove(id, count);
        }
        finally
        {
            // Reset even when equipping throws, or the flag would stay set for good.
            m_isEquipping = false;
        }

        StartRoutine(WhileBlocked(BesideDimmed(OnModuleAutoEquipEffectRoutine(upgrade, plan.Slots))));
    }

    private void ShowGains(ShipUpgradeText upgrade)
    {
        // Effects last a while, and the context may be gone by the time they end; there is then
        // nothing to show.
        if (Context is not { Ship: var ship })
            return;

        UpdateContent(ship, updatePower: false);
        // The text was made from the old state. It needs the present ship before it is pushed, or
        // there would be no difference to tell.
        upgrade.SetCurrent(ship);
        upgrade.Push(m_upgrades);
    }

    private void PlayOnModule(ModuleType type, Event evt)
    {
        PanelOf(type).PlayAnimation(evt, recursive: false);
        m_moduleCommonEffect.PlayAnimation(evt);
        HangarCore.Instance?.PlayLightning(s_moduleLightning);
    }

    /// <summary>For seconds in which nothing can be pressed: one sees that, and when it is over.</summary>
    private IEnumerator BesideDimmed(IEnumerator flow)
    {
        PlayAnimation(s_eventStepBack, recursive: false);
        // The finally block brings the surroundings back also when this routine is disposed before
        // the flow has ended.
        try
        {
            yield return flow;
        }
        finally
        {
            PlayAnimation(s_eventStepForward, recursive: false);
        }
    }

    private IEnumerator OnModuleLevelUpgradeEffectRoutine(HeroInstance shipBefore, ModuleType moduleType)
    {
        // The effect comes first and the new numbers follow after 0.9 seconds, so that the gains
        // appear as its result.
        PlayOnModule(moduleType, s_eventLevelUp);
        yield return Wait.Seconds(LEVEL_SECONDS);
        ShowGains(new ShipUpgradeText(shipBefore));
    }

    private IEnumerator OnModuleRankUpgradeEffectRoutine(HeroInstance shipBefore, ModuleType moduleType)
    {
        RankUpgradeEffectPlaying = true;
        try
        {
            PlayOnModule(moduleType, s_eventRankUp);
            // Two steps: after the first delay the panels show the new rank, after the second the
            // gains appear. With the default values that is 1.1 and then 1 second, 2.1 in all.
            yield return Wait.Seconds(m_moduleRankUpgradeEffectDelay1);
            UpdateContent(Context!.Ship, updatePower: false);
            yield return Wait.Seconds(m_moduleRankUpgradeEffectDelay2);
            ShowGains(new ShipUpgradeText(shipBefore));
        }
        finally
        {
            // Cleared in a finally block, so that whoever waits for the property is not left
            // waiting if the effect breaks off.
            RankUpgradeEffectPlaying = false;
        }
    }

    private IEnumerator OnModuleEquipEffectRoutine(HeroInstance shipBefore, ModuleType moduleType, int partIndex)
    {
        // The gains follow 0.4 seconds after the start: 0.3 before the part lights up and 0.1
        // after it.
        yield return Wait.Seconds(0.3f);
        PlayEquipped(PanelOf(moduleType).Parts[partIndex]);
        yield return Wait.Seconds(0.1f);
        ShowGains(new ShipUpgradeText(shipBefore));
    }

    private IEnumerator OnModuleAutoEquipEffectRoutine(ShipUpgradeText upgrade, IReadOnlyList<EquipPlan.Slot> slots)
    {
        // The ship already carries all the parts, but each slot is redrawn only after its own
        // effect, so they seem to fill one by one. A slot takes 0.3 seconds, so three take about
        // 0.9, and the gains are shown once for all of them.
        foreach (EquipPlan.Slot slot in slots)
        {
            ModulePartWidget part = PanelOf(slot.Type).Parts[slot.Index];
            yield return Wait.Seconds(0.2f);
            PlayEquipped(part);
            yield return Wait.Seconds(0.1f);
            part.UpdateContent();
        }

        ShowGains(upgrade);
    }

    private static void PlayEquipped(ModulePartWidget part)
    {
        part.PlayAnimation(s_eventEquipped);
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipEquip_Effect);
    }
}
