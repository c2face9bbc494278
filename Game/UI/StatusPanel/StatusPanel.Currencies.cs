/*
 * Writes what the player holds into the panel's counters and answers clicks on them.
 * UpdateResources fills the fixed counters and then settles the two changing slots. For each slot
 * a page that implements the matching interface describes its own currency; failing that,
 * FindFirstRule or FindSecondRule derives one from the open windows and the game state, and null
 * brings back the ordinary counter where the state allows it. The click handlers work out the rule
 * again instead of remembering what was drawn, so drawing and clicking have to agree on the same
 * rules.
 */
namespace Game.UI;

// What the player holds. Two of the slots follow the open page: the first takes the place of the raid tickets, the second that of the
// silver.
public sealed partial class StatusPanel
{
    /// <summary>
    /// The first three are ids of label presets, one for each kind of counter. NO_LOOK is what a
    /// page gives when it asks for no preset of its own.
    /// </summary>
    private const int AMOUNT = 446781197, CRYSTALS = 1539409872, EXPERIENCE = 537344813, NO_LOOK = -1;

    [Serialize, GameTag(Tag_UIForm.StatusPanel_ExchangerButton)] private UIButton2 m_exchangerButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_GoldStoreButton)] private UIButton2 m_goldStoreButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_StaminaButton)] private UIButton2 m_staminaButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_RaidTicketsButton)] private UIButton2 m_raidTicketsButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_XmasConinsButton)] private UIButton2 m_customCurrencyButton = null!;
    [Serialize] private UIButton2 m_customCurrency2Button = null!;
    [Serialize] private UILabel m_silver = null!, m_gold = null!, m_stamina = null!, m_raidTickets = null!, m_customCurrency = null!,
        m_customCurrency2 = null!;
    [Serialize] private UILabel? m_staminaTimer;
    [Serialize] private Sprite m_customCurrencyIcon = null!, m_customCurrency2Icon = null!;
    [Serialize] private SceneObject m_silverRoot = null!, m_goldRoot = null!, m_staminaRoot = null!, m_raidTicketsRoot = null!;
    [Serialize] private SceneObject m_customCurrencyRoot = null!, m_customCurrency2Root = null!;

    private static Inventory Held => PlayerData.Current.Inventory;

    /// <summary>
    /// Gives an empty name when the currency has no data, so callers needn't check for null.
    /// </summary>
    public static string GetCurrencyIcon(CurrencyType type) => CurrencyData.Get(CurrencyStorage.GetResourceId(type))?.Icon ?? "";

    /// <summary>Lists where an item can be had; nothing opens when it can't.</summary>
    public static void ShowResourceShortcuts(int itemId)
    {
        if (ItemData.Get(itemId) is not { } item)
            return;

        // A blueprint leads to the search for its ship, which needs a sample of that ship. If none
        // can be made, the blueprint is treated like any other item below.
        if (item is { IsBlueprint: true, AssociatedShip: { } ship } && HeroInstance.Create(ship.Id, 1) is { } sample)
        {
            UIHelper.OpenShipSearchShortcutMenu(sample, null, showName: true);
            return;
        }

        List<UIHelper.ShipSearchShortcut> shortcuts = UIHelper.GetSearchShortcuts(
            UICore.Instance.HideWindow<ShortcutMenuWindow>,
            id => id == itemId,
            () => WindowStack.Create().Push<ItemSearchWindow>(search => search.Look("SearchItems_Title", item)),
            showMinCampaignLevel: false);
        if (shortcuts.Count > 0)
            ModalWindowManager.Instance.AddModalTask(
                ShortcutMenuWindow.CreateTask(shortcuts, blueprintName: CurrencyData.Get(itemId)?.Name));
    }

    public void UpdateResources()
    {
        // The counters keep their last texts until there is player data.
        if (PlayerData.WorkingCopy is null)
            return;

        // The effect's share is held back from the number: 1500 silver with an effect value of 200
        // is written as 1300, and the full amount appears once that value is back at 0. Gold and
        // stamina work alike; raid tickets have no such share.
        m_silver.text = Written(Held.GetResource(CurrencyType.Silver) - m_silverFxValue);
        m_gold.text = Written(Held.GetResource(CurrencyType.Gold) - m_goldFxValue);
        m_raidTickets.text = Written(Held.GetResource(CurrencyType.RaidTicket));
        m_staminaTimer?.obj.SetActive(false);
        m_stamina.SetTextById("StatusPanel_stamina", Written(Held.GetResource(CurrencyType.Stamina) - m_staminaFxValue));
        UpdateFirstCustomSlot();
        UpdateSecondCustomSlot();
    }

    private static string Written(long amount) => Figures.Short(amount);

    private static bool IsOpen<T>() where T : Window => UICore.Instance.WindowIsActive<T>();

    /// <summary>What the place itself pays with. The id is that of an item to count; without one the currency is counted.</summary>
    private static (CurrencyType Type, int ItemId)? FindFirstRule()
    {
        // Open windows are asked before the game state, so the crew's currency wins wherever that
        // window is opened. Both window rules carry an item id, so their amount is an item count.
        if (IsOpen<CrewWindow>())
            return (CurrencyType.CrewExp, CurrencyStorage.Const.CrewExpCurrency);
        if (IsOpen<DestroyerWindow>() || IsOpen<DestroyerShipUpgradeWindow>() || IsOpen<DestroyerStoreWindow>())
            return (CurrencyType.DestroyerExp, CurrencyStorage.Const.DestroyerExpCurrencyId);

        // In the lobby the clan currency needs both the war window somewhere in the stack, not
        // necessarily on top, and a running war. A state without a rule gives null.
        return State switch
        {
            GameState.Containers or GameState.EventContainers => FindEventContainersPrice(),
            GameState.Factory => FindFactoryPrice(),
            GameState.Lobby when WindowStack.Instance?.Contains(typeof(ClanWarWindow)) == true
                && ClanWarStateObserverTask.ClanWarInfo is { IsClanAtWar: true } => (CurrencyType.ClanCur, ItemStorage.INVALID_ID),
            _ => null,
        };
    }

    private static (CurrencyType Type, int ItemId)? FindEventContainersPrice()
    {
        // The rotation may name a configuration that the server no longer sends.
        int configId = PlayerData.Current.Containers.GetState(ContainerPosition.Event, false).ConfigRotationState.CurrentConfig;
        // An unknown configuration has no price, so the pattern fails and the result is null. The
        // four currencies with counters of their own give null too: a price in gold needs no extra
        // slot, while any other resource gets one and is counted as a currency.
        return GeneralData.Current.GetContainersData().GetConfigFor(configId, ContainerPosition.Event)?.Price is ResourcePrice price
            && price.GetResource() is not (CurrencyType.Silver or CurrencyType.Gold or CurrencyType.Stamina or CurrencyType.RaidTicket)
                ? (price.GetResource(), ItemStorage.INVALID_ID)
                : null;
    }

    private static (CurrencyType Type, int ItemId)? FindFactoryPrice()
    {
        // The upgrade window is fetched only when it is in the stack; without it the factory shows
        // crystals.
        if (WindowStack.Instance?.Contains(typeof(ShipsFactoryUpgradeWindow)) != true)
            return (CurrencyType.Monocrystal, ItemStorage.INVALID_ID);

        ShipsFactoryUpgradeWindow upgrade = UICore.Instance.GetWindow<ShipsFactoryUpgradeWindow>();
        // The window is in the stack but not live, so there is no ship to read and no slot to
        // show.
        if (!upgrade.live)
            return null;
        // Raising a rank is paid with blueprints of that very ship, so its blueprint id goes along
        // to be counted as an item. Other upgrades, or a window without a ship, count crystals.
        return upgrade is { Ship.HeroData: { } ship, UpgradeType: HeroUpgrade.Type.Rank }
            ? (CurrencyType.BlueprintsCurrency, ship.BlueprintId)
            : (CurrencyType.Monocrystal, ItemStorage.INVALID_ID);
    }

    /// <summary>
    /// The destroyer store has a first rule but none here, so unless its page brings a second
    /// currency the silver stays visible beside the experience.
    /// </summary>
    private static (CurrencyType Type, int ItemId)? FindSecondRule() => IsOpen<DestroyerWindow>() || IsOpen<DestroyerShipUpgradeWindow>()
        ? (CurrencyType.DestroyerShipsExp, CurrencyStorage.Const.DestroyerShipsExpCurrencyId)
        : null;

    private static void DisplayCustomCurrency(CustomCurrencyDataWrapper source, Sprite icon, UILabel label, UIButton2 button)
    {
        string name = GetCurrencyIcon(source.CurrencyType);
        // The main atlas is tried first, the one for item icons only if that fails. When neither
        // has the picture, the page's custom item supplies it, and without such an item the sprite
        // stays as it was.
        if (UIResourcesContainer.TryGetMainAtlasForIcon(name, out Atlas? atlas)
            || UIResourcesContainer.TryGetAtlasForItemIcon(name, out atlas))
        {
            icon.atlas = atlas;
            icon.spriteName = name;
        }
        else if (source.CustomItemId != ItemStorage.INVALID_ID)
        {
            UIHelper.TrySetSprite(icon, ItemData.Get(source.CustomItemId)?.Icon ?? name);
        }

        // The page before may have given the counter a look of its own.
        label.presetId = source.DisplayPresetId == NO_LOOK ? AMOUNT : source.DisplayPresetId;
        // The amount is that of the currency, even when the picture came from the custom item.
        label.text = Written(Held.GetResource(source.CurrencyType));
        // The button hides when the page offers no click. The rules share this button, so they
        // have to switch it on again.
        button.obj.SetActive(source.ClickAvailable);
    }

    private void BindCurrencies()
    {
        // Unlike the signs of gold and silver, the items that these show are pictures in colours of their own.
        m_customCurrencyIcon.color = Color.white;
        m_customCurrency2Icon.color = Color.white;

        Bind(m_exchangerButton, "status_panel_exchange", () => OpenFromMenu(new WindowTask<ExchangerWindow>()));
        // Set without Bind, because the opening is reported as a store event with its source. The
        // panel raises its own action input, and then the menu closes.
        m_goldStoreButton.OnAction = () =>
        {
            EventManager.SendVipStoreOpenWindowEvent(EventManager.VipStoreOpenSource.StatusPanel);
            TriggerInput(InputEvent.Action);
            CloseDropoutMenu();
        };
        Bind(m_staminaButton, "status_panel_stamina", () =>
        {
            // The menu goes first, so that the offer doesn't open with the menu still unfolded.
            CloseDropoutMenu();
            UIHelper.ShowStaminaOffer(notEnough: false);
        });
        Bind(m_raidTicketsButton, "status_panel_raid_tickets", () => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "StatusPanel_raidTickets";
            dialog.CancelKey = "Button_Cancel";
            dialog.AcceptText = UIHelper.GetNextVipLevelText();
            dialog.OnAcceptClick = VIPStore.Open;
        }));
        // Set once for all pages: the handlers look up the current page and rule at the moment of
        // the click.
        m_customCurrencyButton.OnAction = OpenFirstCustomCurrency;
        m_customCurrency2Button.OnAction = OpenSecondCustomCurrency;
    }

    /// <summary>
    /// Treats the ordinary counters as one group, without regard to the page. UpdateResources sets
    /// the silver and the tickets by page again, so the later of the two calls decides.
    /// </summary>
    private void ShowTopIcons(bool show)
    {
        SetActiveEffectsEnabled(show);
        m_silverRoot.SetActive(show);
        m_goldRoot.SetActive(show);
        m_staminaRoot.SetActive(show);
        m_raidTicketsRoot.SetActive(show);
    }

    private void UpdateFirstCustomSlot()
    {
        // A page's own currency goes before the rules. The tickets give way even if the page keeps
        // its counter invisible, which leaves the place empty.
        if (TopPage is IStatusPanelCustomCurrency page)
        {
            DisplayCustomCurrency(new CustomCurrencyDataWrapper(page), m_customCurrencyIcon, m_customCurrency, m_customCurrencyButton);
            m_raidTicketsRoot.SetActive(false);
            m_customCurrencyRoot.SetActive(page.IsVisible);
            return;
        }

        // A store that opens over the hold has counters of its own. The choice of ships in a clan war shows only this one.
        (CurrencyType Type, int ItemId)? rule =
            State is GameState.Containers or GameState.EventContainers && IsStatusPanelHidden() ? null : FindFirstRule();
        // Without a rule the tickets return only on the campaign map; in other states the place
        // stays empty.
        m_raidTicketsRoot.SetActive(rule is null && State == GameState.Campaign_EpisodeMap);
        m_customCurrencyRoot.SetActive(rule is not null);
        // A null rule doesn't match the pattern, so below this line both parts are set.
        if (rule is not var (type, itemId))
            return;

        // The page before may have switched the button off because it offered no click.
        m_customCurrencyButton.obj.SetActive(true);
        m_customCurrency.presetId = type switch
        {
            CurrencyType.Monocrystal => CRYSTALS,
            CurrencyType.CrewExp or CurrencyType.DestroyerExp => EXPERIENCE,
            _ => AMOUNT,
        };
        // The order of the cases matters. The clan's supply comes from the war data, not the
        // inventory, and reads 0 while that is missing. Next comes a rule with an item id, such as
        // crew experience, counted as an item. The rest, such as crystals, are read as resources.
        m_customCurrency.text = type switch
        {
            CurrencyType.ClanCur => Written(ClanWarStateObserverTask.ClanWarInfo?.CurrentSupply ?? 0),
            _ when itemId != ItemStorage.INVALID_ID => Written(Held.GetCount(itemId)),
            _ => Written(Held.GetResource(type)),
        };
        ShowFirstIcon(type, itemId);
    }

    private void ShowFirstIcon(CurrencyType type, int itemId)
    {
        const string BLUEPRINTS = "soul_icon";
        switch (type)
        {
            // This case applies only if the main atlas has the picture. Otherwise the next one
            // takes the ship's own blueprint icon, or the currency's icon if the item is unknown.
            case CurrencyType.BlueprintsCurrency when UIResourcesContainer.TryGetMainAtlasForIcon(BLUEPRINTS, out Atlas? atlas):
                m_customCurrencyIcon.atlas = atlas;
                m_customCurrencyIcon.spriteName = BLUEPRINTS;
                break;
            case CurrencyType.BlueprintsCurrency:
                UIHelper.TrySetSprite(m_customCurrencyIcon, ItemData.Get(itemId)?.Icon ?? GetCurrencyIcon(type));
                break;
            case CurrencyType.Monocrystal:
                ShowFirstIcon("MainAtlas2", "monocrystall_small");
                break;
            case CurrencyType.ClanCur:
                ShowFirstIcon("Currency", "event_currency_01");
                break;
            case CurrencyType.DestroyerExp:
                UIHelper.TrySetSprite(m_customCurrencyIcon, GetCurrencyIcon(type) + "_small");
                break;
            default:
                UIHelper.TrySetSprite(m_customCurrencyIcon, GetCurrencyIcon(type));
                break;
        }
    }

    private void ShowFirstIcon(string atlasName, string spriteName)
    {
        // If the container or the atlas is missing, atlas and name both stay, so the sprite never
        // pairs a new name with an old atlas.
        if (UIResourcesContainer.GetContainer()?.GetAtlasByName(atlasName) is { } atlas)
        {
            m_customCurrencyIcon.atlas = atlas;
            m_customCurrencyIcon.spriteName = spriteName;
        }
    }

    private void UpdateSecondCustomSlot()
    {
        // The rule is sought only when no page brings a second currency, so at most one of the two
        // is set.
        var page = TopPage as IStatusPanelCustomCurrency2;
        (CurrencyType Type, int ItemId)? rule = page is null ? FindSecondRule() : null;
        m_silverRoot.SetActive(page is null && rule is null);
        // A page decides by its own visibility, a rule shows the slot by existing. With a page
        // that says invisible, both the silver and this slot are hidden.
        m_customCurrency2Root.SetActive(page?.IsVisible ?? rule is not null);
        if (page is not null)
        {
            DisplayCustomCurrency(new CustomCurrencyDataWrapper(page), m_customCurrency2Icon, m_customCurrency2, m_customCurrency2Button);
        }
        else if (rule is var (type, itemId))
        {
            m_customCurrency2Button.obj.SetActive(true);
            m_customCurrency2.presetId = EXPERIENCE;
            // The one rule for this slot carries an item id, so there is no resource to fall back
            // on as in the first slot.
            m_customCurrency2.text = Written(Held.GetCount(itemId));
            UIHelper.TrySetSprite(m_customCurrency2Icon, GetCurrencyIcon(type));
        }
        else
        {
            // With neither page nor rule, gold and stamina are switched on, and the silver was
            // above. This undoes an earlier ShowTopIcons(false), so hiding the group has to come
            // after this update.
            m_goldRoot.SetActive(true);
            m_staminaRoot.SetActive(true);
        }
    }

    private void OpenFirstCustomCurrency()
    {
        (CurrencyType Type, int ItemId)? rule = FindFirstRule();
        // The page is asked only when no rule applies. With neither, the click ends before
        // anything is reported.
        IStatusPanelCustomCurrency? page = rule is null ? TopPage as IStatusPanelCustomCurrency : null;
        if (rule is null && page is null)
            return;

        // A page's own currency is reported as silver.
        CurrencyType type = rule?.Type ?? CurrencyType.Silver;
        // The currency's name makes the action: Monocrystal is sent as status_panel_monocrystal, a
        // page's currency as status_panel_silver.
        EventManager.SendNewPlayerAction($"status_panel_{type}".ToLowerInvariant());
        if (page is { ClickAvailable: true })
        {
            page.ClickAction();
            return;
        }

        switch (type)
        {
            case CurrencyType.Monocrystal:
                PushPopupWindowTask(new WindowTask<InventoryWindow>());
                return;
            // In the first phase supply leads to the quests. In any other phase, or without a war
            // state, the next case only explains the rules.
            case CurrencyType.ClanCur when ClanWarState.Instance?.Current == ClanWarState.Type.Phase1:
                PushPopupWindowTask(new WindowTask<QuestsWindow>(window => window.Mode = QuestsWindow.EMode.Regular));
                return;
            case CurrencyType.ClanCur:
                Notice.Confirm("ClanWarWindow_CurrencyRules");
                return;
            case CurrencyType.CrewExp:
                CrewMemberWidget.ShowExperienceOffer();
                return;
        }

        // Reached by the currencies without a case above. The event's currency opens its store,
        // the others list where they can be had. Blueprints need the id of the ship's own item,
        // and the rule can't be null there, because without one the type is silver.
        if (type == ItemHelper.GetCurrentDynamicCurrency())
            PushPopupWindowTask(new WindowTask<StoreWindow>(window => window.StoreState = PlayerData.Current.EventStoreState));
        else
            ShowResourceShortcuts(type == CurrencyType.BlueprintsCurrency ? rule!.Value.ItemId : CurrencyStorage.GetResourceId(type));
    }

    private void OpenSecondCustomCurrency()
    {
        (CurrencyType Type, int ItemId)? rule = FindSecondRule();
        IStatusPanelCustomCurrency2? page = rule is null ? TopPage as IStatusPanelCustomCurrency2 : null;
        // The page's own click comes before the report, so no panel action is sent for it.
        if (page is { ClickAvailable: true })
        {
            page.ClickActionSecondCurrency();
            return;
        }

        if (rule is null && page is null)
            return;

        // The check above leaves a page whenever there is no rule. Unlike in the first slot, the
        // page's real currency is reported and looked up.
        CurrencyType type = rule?.Type ?? page!.CurrencyType;
        EventManager.SendNewPlayerAction($"status_panel_{type}".ToLowerInvariant());
        // This currency gets a notice of its own instead of the list of places.
        if (type == CurrencyType.DestroyerShipsExp)
            Notice.Queue("DestroyerWindow_SearchShipsCurrency");
        else
            ShowResourceShortcuts(CurrencyStorage.GetResourceId(type));
    }
}
