/*
 * Checks what a card explains when it is tapped or held, and how cards look for different kinds of
 * item. Items go by readable names that s_items turns into ids. Some tests put a single card on an
 * empty page, others open a real window over the lobby, and the explanation is recognised by the
 * window that appears.
 */
namespace Tests;

public sealed class CardTapTests : UITest
{
    /// <summary>
    /// The ids stand behind functions so that the storages are asked when a test needs an item, not
    /// when this class is initialised.
    /// </summary>
    private static readonly Dictionary<string, Func<int>> s_items = new()
    {
        ["a currency"] = () => CurrencyStorage.Const.GoldId,
        ["equipment"] = () => EquipmentStorage.Instance.Items[0].Id,
        ["a blueprint"] = () => HeroStorage.Instance.Items[0].BlueprintId,
        ["a ship's ticket"] = () => HeroTicketStorage.Instance.Items[0].Id,
        ["a skin"] = () => HeroSkinStorage.Instance.Items[0].Id,
        ["a skin's part"] = () => HeroSkinStorage.Instance.Items.First(skin => ItemData.Exist(skin.SkinBlueprintId)).SkinBlueprintId,
        ["an unknown item"] = () => 987654,
    };

    [TestCase("a currency", ExpectedResult = nameof(CurrencyTooltipWindow))]
    [TestCase("equipment", ExpectedResult = nameof(ItemTooltipWindow))]
    [TestCase("a blueprint", ExpectedResult = nameof(BlueprintTooltipWindow))]
    [TestCase("a ship's ticket", ExpectedResult = nameof(ShipTooltipWindow))]
    [TestCase("a skin", ExpectedResult = nameof(ShipSkinWindow))]
    [TestCase("an unknown item", ExpectedResult = "")]
    public string ATapExplains(string item)
    {
        PlayerStart.Begin();
        Show("<item-card name='tapped'/>");
        ItemWidget card = The<ItemWidget>("tapped");

        // The card has shown another thing before.
        card.SetContent(CurrencyStorage.Const.SilverId, 3);
        card.SetContent(s_items[item](), 7);
        Assert.That(card.CountLabel!.text, Is.EqualTo("7"));
        string before = OpenWindows;
        Play("click tapped");
        // What was open before is cut off the front, which leaves the newly opened window, or an
        // empty text when the tap explains nothing.
        return OpenWindows[before.Length..].Trim();
    }

    /// <summary>
    /// {0} stands for the window's name. For a sample such as StoreConfirmationWindow:Blueprint the
    /// part after the colon is dropped first.
    /// </summary>
    [TestCase("StoreConfirmationWindow:Blueprint", "click {0}.m_passiveModule", ExpectedResult = nameof(AbilityTooltipWindow))]
    [TestCase("VipStoreShipPurchaseWindow", "click {0}.m_passiveModule", ExpectedResult = nameof(AbilityTooltipWindow))]
    [TestCase("ClanBossWindow", "click {0}.m_passiveAbility", ExpectedResult = nameof(AbilityTooltipWindow))]
    [TestCase("TitanWindow", "click {0}.m_passiveAbility", ExpectedResult = nameof(AbilityTooltipWindow))]
    [TestCase("PirateBossWindow", "click {0}.m_passiveAbility", ExpectedResult = nameof(AbilityTooltipWindow))]
    [TestCase("CrusadeRepickBanWindow", "hold {0}.m_ship1 0.6", ExpectedResult = nameof(ShipTooltipWindow))]
    public string ACardIsExplainedOverItsOwnPopUp(string window, string gesture)
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Modals.AddModalTask(WindowGallery.TaskFor(window));
        Seconds(1);
        Play(gesture.Replace("{0}", window.Split(':')[0], StringComparison.Ordinal));
        // The explanation must be the top window; one that opened beneath the pop-up would give
        // the pop-up's name instead.
        return UI.TopWindow!.name;
    }

    [TestCase("a ship's ticket", ExpectedResult = true)]
    [TestCase("a blueprint", ExpectedResult = true)]
    [TestCase("a skin's part", ExpectedResult = false)]
    [TestCase("equipment", ExpectedResult = false)]
    public bool OnlyWhatBringsAShipShowsItsStarsInTheStore(string item)
    {
        Show("<store-item name='shown'/>");
        UGUIItemWidget card = The<UGUIItemWidget>("shown");
        card.SetContent(s_items[item](), 1);
        // The stars are recognised by their sprite names, so renaming those pictures affects this
        // test.
        return card.All<Sprite>().Exists(sprite => sprite.spriteName.EndsWith("star", StringComparison.Ordinal));
    }

    [Test]
    public void AChestsShipIsShownAsAModel()
    {
        PlayerStart.Begin();
        Enter(GameState.Containers);
        ContainerItemsWindow prizes = UI.GetWindow<ContainerItemsWindow>();
        // The prize is a ship's ticket, and tapping it must open the window of a collected ship
        // instead of a tooltip.
        new WindowTask<ContainerItemsWindow>(window => window.Items = [new(HeroTicketStorage.Instance.Items[0].Id)]).Run();
        Seconds(1);
        Play($"click {prizes.name}.m_items[0]");
        Assert.That(UI.WindowIsActive<ShipCollectedWindow>());
    }

    [Test]
    public void AShipsEmblemLeadsToWhatIsSaidOfItsFaction()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        HeroFaction first = HeroStorage.Const.Factions.Items[0];
        // A ship of another faction than the first is chosen, because a page that simply opened at
        // the first faction would otherwise pass.
        HeroData design = HeroStorage.Instance.Items.First(design => design.Faction is { } faction && faction.Name != first.Name);
        new WindowTask<ShipTooltipWindow>(window => window.Ship = HeroInstance.Create(design.Id, 1)).Run();
        Settle();
        Play($"click {nameof(ShipTooltipWindow)}.m_factionButton");
        Assert.That(OpenWindows, Is.EqualTo(nameof(FactionsDescriptionWindow)));
        Assert.That(((UILabel)Dev.Find($"{nameof(FactionsDescriptionWindow)}.m_factionDescription")!).text,
            Is.EqualTo(TextStorage.GetText($"FactionsDescription_{design.Faction!.Name}")));

        // A pop-up that stays would cover the page.
        new WindowTask<MessageWindow>(window => window.Text = "Stays").Run();
        Settle();
        // The same ship is shown again with the message still open, and this time its emblem must
        // offer no button.
        new WindowTask<ShipTooltipWindow>(window => window.Ship = HeroInstance.Create(design.Id, 1)).Run();
        Settle();
        Assert.That(((UIButton2)Dev.Find($"{nameof(ShipTooltipWindow)}.m_factionButton")!).obj.active, Is.False);
    }

    [Test]
    public void AnUnknownItemLeavesNoPictureOfTheOneBefore()
    {
        Show("<item-card name='card'/>");
        ItemWidget card = The<ItemWidget>("card");
        card.SetContent(CurrencyStorage.Const.SilverId, 3);
        // No item has this id. The card must switch its picture off, or the silver shown before
        // would remain.
        card.SetContent(987654, 7);
        Assert.That(((Sprite)Dev.Find("ItemWidget.m_sprite")!).enabled, Is.False);
    }
}
