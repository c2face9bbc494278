/*
 * Shows what one empty slot of a ship's module wants, and lets the player craft it, look for it in
 * missions or fit it. The opener sets Context; OnShow looks up the slot's item and puts it first
 * in Context.ItemStack, and OnFill draws from that stack. The last entry decides between craft and
 * search panel, while the info panel and the gains stay with m_equipItem, the slot's own item.
 * Following an ingredient adds to the stack and GoBack shortens it. m_isCrafting holds back clicks
 * and bag updates until CraftRoutine has ended. EquipItem does the fitting and informs the page
 * below.
 */
namespace Game.UI;

/// <summary>
/// The item that an empty slot wants: what it would bring, how it is made or where it is found. Each ingredient can be followed to its own
/// recipe, and a row of cards leads back.
/// </summary>
public sealed class EquipWindow : Window
{
    /// <summary>
    /// Depth of the path, counting the slot's own item. SetHistory cuts from the end, so with four
    /// entries a fifth ingredient is dropped again and the fourth stays on the screen.
    /// </summary>
    private const int s_historyMaxCount = 4;
    private const float CRAFT_SECONDS = 0.96666664f, RESULT_SECONDS = 0.4f;

    [Serialize] private ItemWidget m_item = null!;

    /// <summary>Stands over the gains. Some abilities gain nothing that has a number.</summary>
    [Serialize] private SceneObject m_gainsTitle = null!;

    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<EquipWindowParamWidget> m_upgrades = [];
    [Serialize] private UILabel m_requiredLevel = null!;
    [Serialize, GameTag(Tag_UIForm.EquipWindow_EquipButton)] private UIButton2 m_equipButton = null!;
    [Serialize] private UIButton2 m_upgradeLevelButton = null!;
    [Serialize] private SceneObject m_history = null!;
    [Serialize] private List<ItemWidget> m_historyItems = [];
    [Serialize] private CraftPanel m_craftPanel = null!;
    [Serialize] private SearchInMissionPanel m_searchPanel = null!;

    /// <summary>
    /// The slot's own item at the module's present rank, set in OnShow. It stays the same while
    /// ItemStack moves through ingredients, and null leaves the page unfilled.
    /// </summary>
    private EquipmentData? m_equipItem;
    private bool m_isCrafting;

    public CContext? Context { get; set; }
    public UIButton2 EquipButton => m_equipButton;
    public override UILocation AttachedLocation => UILocation.Equip;

    private static Inventory Bag => PlayerData.Current.Inventory;

    /// <summary>Takes the way back away, until the next item is shown.</summary>
    public void HideHistory() => m_history.SetActive(false);

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("equip_window_back");
            Close();
        });
        BindInputEvent(InputEvent.Next, OnEquipClick);
        // The button only fires InputEvent.Next, so a tap and the bound input share OnEquipClick
        // and its checks.
        m_equipButton.OnAction = () => TriggerInput(InputEvent.Next);
        m_upgradeLevelButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("equip_window_upgrade_level");
            GoToModuleLevel(pointAtButton: true);
        };
        m_craftPanel.OnCraftClick = OnCraftClick;
        m_craftPanel.OnIngredientClick = OnIngredientClick;
        foreach ((int index, ItemWidget card) in m_historyItems.Index())
            GetEventListener(card).onClick = _ => OnHistoryClick(index);
        m_searchPanel.OnStartMission = (mission, difficulty) =>
        {
            EventManager.SendNewPlayerAction("equip_window_start_mission");
            var context = CampaignBriefingWindow.Context.CreateMission(mission);
            context.MissionDifficulty = difficulty;
            WindowStack.Instance?.Push<CampaignBriefingWindow>(briefing => briefing.CurrentContext = context);
        };
    }

    protected override void OnShow()
    {
        if (Context is not { } context)
            return;

        // A resynchronisation replaces every ship of the player's.
        context.Ship = PlayerData.Current.HeroCollection.TryGet(context.Ship.Id) ?? context.Ship;
        if (HangarCore.Instance is { } hangar && !hangar.IsModelLoaded(context.Ship))
            hangar.LoadModel(context.Ship);
        // Module is read through context.Ship, so this must follow the replacement above; a
        // missing module or rank data gives null.
        m_equipItem = context.Module?.RankData?.GetEquipData(context.PartIndex);
        // Seeded only when empty, so a page shown again with the same context comes back to the
        // ingredient that the player had reached.
        if (context.ItemStack.Count == 0 && m_equipItem is not null)
            context.ItemStack.Add(m_equipItem);
        Listen(() => Inventory.OnChanged += OnInventoryChanged, () => Inventory.OnChanged -= OnInventoryChanged);
    }

    protected override void OnFill()
    {
        if (Context is not { ItemStack.Count: > 0 } context || m_equipItem is null)
            return;

        // First, because it cuts the stack to length and SetCurrentItem takes the last entry of
        // what is left.
        SetHistory(context);
        SetCurrentItem(context);
        UpdateInfoPanel();
        SetParamPrediction(context);
    }

    protected override void OnHide()
    {
        StopRoutines();
        SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
    }

    /// <summary>
    /// Puts the item into the slot and takes it from the inventory. False when the slot refuses it, and then nothing is taken.
    /// </summary>
    private static bool EquipItem(CContext context)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (context.Module is not { } module)
            return false;

        var preview = new ModuleEquipPreview(module, context.PartIndex, Bag);
        if (preview is { Equiped: true } or { CanEquip: false } || preview.Item is not { } item)
            return false;

        // Checked before the module changes, so that a slot is not filled without an item to take
        // for it.
        if (!preview.InInventory)
        {
            KzLog.Error($"Couldn't remove item '{item.Id}' from inventory");
            return false;
        }

        // Must come before module.EquipItem, which changes this very ship; the page below gets the
        // clone as the state without the item.
        HeroInstance before = context.Ship.Clone();
        if (!module.EquipItem(item.Id, context.PartIndex))
            return false;

        Bag.Remove(item.Id, 1);
        if (context.ShipWindowContext is { } page)
        {
            page.Upgrade_Ship = before;
            page.Upgrade_ModuleType = context.ModuleType;
            page.Upgrade_PartIndex = context.PartIndex;
        }
        GameEventManager.SendEvent(new EquipedItemEvent());
        return true;
    }

    /// <summary>A purchase may arrive while the page is open. What the player makes here shows after its effects.</summary>
    private void OnInventoryChanged()
    {
        if (m_isCrafting || Context is not { ItemStack.Count: > 0 } context)
            return;

        SetCurrentItem(context);
        UpdateInfoPanel();
    }

    /// <summary>Cards from the item on the screen back to the slot's own.</summary>
    private void SetHistory(CContext context)
    {
        List<ItemData> stack = context.ItemStack;
        if (stack.Count > s_historyMaxCount)
            stack.RemoveRange(s_historyMaxCount, stack.Count - s_historyMaxCount);
        m_history.SetActive(true);
        for (int i = 0; i < m_historyItems.Count; i++)
        {
            // Newest first: for a stack of slot item, part and subpart, card 0 shows the subpart,
            // card 2 the slot item, and cards from 3 on are hidden.
            m_historyItems[i].obj.SetActive(i < stack.Count);
            if (i < stack.Count)
                m_historyItems[i].SetContent(stack[^(i + 1)].Id, 1);
        }

        ApplyAligners();
    }

    private void SetCurrentItem(CContext context)
    {
        // The stack must not be empty. The callers see to that: OnFill and OnInventoryChanged test
        // the count, OnIngredientClick has just added an entry, and GoBack leaves at least one.
        ItemData item = context.ItemStack[^1];
        bool isCraftable = Craft.IsCraftable(item.Id);
        m_craftPanel.obj.SetActive(isCraftable);
        m_searchPanel.obj.SetActive(!isCraftable);
        if (isCraftable)
        {
            m_craftPanel.Item = item;
            // One entry means that nothing has been followed yet, so this is the item for the slot
            // and not an ingredient.
            m_craftPanel.IsEquipItem = context.ItemStack.Count == 1;
            m_craftPanel.UpdateContent();
        }
        else
        {
            m_searchPanel.ItemCondition = id => id == item.Id;
            m_searchPanel.UpdateContent();
        }
    }

    private void UpdateInfoPanel()
    {
        // Works on the slot's own item even while an ingredient is on the screen, so it can be
        // fitted from any depth.
        if (Context?.Module is not { } module || m_equipItem is not { } item)
            return;

        int count = Bag.GetCount(item.Id);
        // Level 3 against a required 5 shows the level label and the upgrade button in place of
        // the equip button; at level 5 the equip button returns, enabled only with one in the bag.
        bool isTooLow = module.Level < item.RequiredLevel;
        m_item.SetContent(item.Id, count);
        m_requiredLevel.obj.SetActive(isTooLow);
        m_requiredLevel.SetTextById("EquipWindow_ReqLevel", item.RequiredLevel);
        m_equipButton.obj.SetActive(!isTooLow);
        m_upgradeLevelButton.obj.SetActive(isTooLow);
        m_equipButton.SetLabelTextById(count > 0 && isTooLow ? "EquipWindow_Upgrade" : "EquipWindow_Equip");
        m_equipButton.isEnabled = count > 0;
    }

    private void SetParamPrediction(CContext context)
    {
        // The item is fitted to a clone with fakeEquip, so the player's own ship is not the one
        // changed; ShipUpgradeText then sets the clone against the present ship to list the gains.
        HeroInstance after = context.Ship.Clone();
        after.GetModule(context.ModuleType)?.EquipItem(m_equipItem!.Id, context.PartIndex, fakeEquip: true);
        var text = new ShipUpgradeText(context.Ship);
        text.SetCurrent(after);
        List<ShipUpgradeText.Upgrade> upgrades = text.GetUpgrades();
        m_gainsTitle.SetActive(upgrades.Count > 0);
        UIHelper.InitWidgets(m_upgrades, upgrades.Count, (index, line) => line.SetContent(upgrades[index]), rename: true);
    }

    private void OnHistoryClick(int index)
    {
        if (index == 0 || m_isCrafting || Context is not { } context || index >= context.ItemStack.Count)
            return;

        EventManager.SendNewPlayerAction("equip_window_history");
        GoBack(context, index);
    }

    private void GoBack(CContext context, int steps)
    {
        // The steps must be fewer than the entries. From three entries, 2 steps remove the last
        // two and leave the slot's own item.
        context.ItemStack.RemoveRange(context.ItemStack.Count - steps, steps);
        SetHistory(context);
        SetCurrentItem(context);
    }

    private void OnIngredientClick(CraftItemWidget card)
    {
        if (m_isCrafting || Context is not { } context || card.GetItemData() is not { } ingredient)
            return;

        EventManager.SendNewPlayerAction("equip_window_ingredient");
        context.ItemStack.Add(ingredient);
        SetHistory(context);
        SetCurrentItem(context);
    }

    private void OnCraftClick()
    {
        if (m_isCrafting || m_craftPanel.Item is not { } item || CraftData.GetByItemId(item.Id) is not { } recipe)
            return;

        EventManager.SendNewPlayerAction("equip_window_craft");
        if (!UIHelper.CheckPriceAndShowOffer(recipe.Cost))
        {
            SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
            return;
        }

        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_Craft);
        // Read before MakeItem adds to the bag; zero means that this is the first one, which lets
        // CraftRoutine go back to the parent recipe.
        int countBefore = Bag.GetCount(item.Id);
        // Raised before MakeItem, because its changes to the bag may reach OnInventoryChanged,
        // which would show the result ahead of the animation.
        m_isCrafting = true;
        if (Craft.MakeItem(item.Id, Bag, withDependencies: true) is not null)
        {
            StartRoutine(CraftRoutine(isFirst: countBefore == 0));
            return;
        }

        m_isCrafting = false;
        KzLog.Error($"Can't craft item {item.Id}");
    }

    private IEnumerator CraftRoutine(bool isFirst)
    {
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            PlayAnimation(Event.Custom1);
            yield return Wait.RealSeconds(CRAFT_SECONDS);
            // OnInventoryChanged skipped its update during the craft, so the new counts are drawn
            // here.
            UpdateInfoPanel();
            m_craftPanel.UpdateContent();
            yield return Wait.RealSeconds(RESULT_SECONDS);
            SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
            // A first ingredient leads back to what it is for: with none held before, slot item
            // and part become slot item alone. With some held, or at the slot's own item, the page
            // stays.
            if (isFirst && Context is { ItemStack.Count: > 1 } context)
                GoBack(context, 1);
        }
        finally
        {
            // In finally, so an exception in a step above can't leave the flag raised or
            // ColliderWindow showing.
            m_isCrafting = false;
            UICore.Instance.HideWindow<ColliderWindow>();
        }
    }

    private void OnEquipClick()
    {
        if (m_isCrafting || Context is not { Module: { } module } context || m_equipItem is not { } item)
            return;

        EventManager.SendNewPlayerAction("equip_window_equip");
        // The input can come while the equip button is hidden, so the level is tested here again.
        if (module.Level < item.RequiredLevel)
        {
            GoToModuleLevel(pointAtButton: false);
            return;
        }

        // A refusal leaves the page open. EquipItem also covers an empty bag, for which this
        // method has no test.
        if (!EquipItem(context))
            return;

        Close();
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipEquip);
    }

    private void GoToModuleLevel(bool pointAtButton)
    {
        // The page below looks at its context while this one closes.
        if (Context is { ShipWindowContext: { } page, ModuleType: var type })
        {
            page.ModuleMode = ModuleWidget.Mode.Level;
            // Only the upgrade button asks for a pointer to the matching level button; equipping
            // at too low a level switches the mode and points at nothing.
            page.FocusRequired = !pointAtButton ? null : type switch
            {
                ModuleType.Auto => Tag_UIForm.ShipWindow_UpgrageLevelAuto,
                ModuleType.Active => Tag_UIForm.ShipWindow_UpgrageLevelActive,
                ModuleType.Passive => Tag_UIForm.ShipWindow_UpgrageLevelPassive,
                ModuleType.Protection => Tag_UIForm.ShipWindow_UpgrageLevelProtect,
                _ => null,
            };
        }

        Close();
    }

    [Sample]
    private static void Missions(EquipWindow window)
    {
        SampleModes.Master(SampleModes.Mission, MissionDifficulty.Normal);

        // Of a ship that the player owns, the page would show his own.
        HeroData design = HeroStorage.Instance.Items.FirstOrDefault(ship => !PlayerData.Current.HeroCollection.Contains(ship.Id))
            ?? HeroStorage.Instance.Items[0];
        window.Context = new CContext { Ship = HeroInstance.Create(design.Id, 1)!, ModuleType = ModuleType.Active, PartIndex = 0 };
    }

    [Sample]
    private static void Recipe(EquipWindow window)
    {
        NoParts(window);
        if (CraftData.GetByItemId(window.Context!.Module?.RankData?.GetEquipData(0)?.Id ?? 0) is not { } recipe)
            return;

        foreach (ItemPack part in recipe.Ingredients)
            Bag.Add(part);
        Bag.AddResource(CurrencyType.Silver, 1000);
    }

    [Sample]
    private static void NoParts(EquipWindow window)
    {
        Missions(window);
        // Climbs rank by rank until part 0 wants something craftable; the max rank ends the loop
        // where no rank does.
        while (window.Context!.Module is { IsMaxRank: false } module && !Craft.IsCraftable(module.RankData?.GetEquipData(0)?.Id ?? 0))
            module.Rank++;
    }

    /// <summary>The empty slot, and the way from its item down through the ingredients.</summary>
    public sealed class CContext
    {
        public required HeroInstance Ship { get; set; }
        public required ModuleType ModuleType { get; init; }
        public required int PartIndex { get; init; }

        /// <summary>From the slot's item to the one on the screen.</summary>
        public List<ItemData> ItemStack { get; } = [];

        /// <summary>That of the page below, which learns here what has been fitted.</summary>
        public ShipWindow.CContext? ShipWindowContext { get; init; }

        /// <summary>
        /// Looked up on each read, so it follows the ship that OnShow puts in; it may be null.
        /// </summary>
        public ModuleBase? Module => Ship.GetModule(ModuleType);
    }
}

/// <summary>What one value of the ship would gain.</summary>
public sealed class EquipWindowParamWidget : Form
{
    [Serialize] private UILabel m_param = null!, m_upgrade = null!;

    public void SetContent(ShipUpgradeText.Upgrade upgrade)
    {
        m_param.text = upgrade.ParamName;
        m_upgrade.text = upgrade.Sign(upgrade.ValueString);
    }
}
