/*
 * Checks by balances before and after that these windows pay once, and only when their price is
 * covered. Reward windows are opened as modal tasks whose callback fills in the reward and its
 * terms before the window shows; the skin window is opened by its own preview call. Where a double
 * tap is the point, the test takes the button's action and calls it twice directly, with no frame
 * between.
 */
namespace Tests;

/// <summary>The windows that grant something themselves.</summary>
public sealed class RewardWindowTests : UITest
{
    private const int PRICE = 6, GIFT = 5;

    private static Inventory Inventory => PlayerData.Current.Inventory;
    private static int Gold => Inventory.GetResource(CurrencyType.Gold);
    private static int Fuel => Inventory.GetResource(CurrencyType.Stamina);

    [SetUp]
    public void OpenStartPage()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
    }

    /// <summary>
    /// Fuel of exactly 6 covers the price: 5 Gold comes in and no Fuel is left. With 5 Fuel the
    /// claim is refused and the 5 stay.
    /// </summary>
    [TestCase(PRICE, GIFT, 0, TestName = "A claim costs its price and pays once, however often one taps")]
    [TestCase(PRICE - 1, 0, PRICE - 1, TestName = "With too little Fuel nothing is granted or taken")]
    public void AClaimForFuel(int fuel, int paid, int left)
    {
        Inventory.SetResource(CurrencyType.Stamina, fuel);
        int gold = Gold;
        List<SecureItemPack> reward = [new(CurrencyStorage.Const.GoldId, GIFT)];
        Modals.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = reward;
            window.ClaimRequiresEnergy = true;
            window.RequiredEnergyForClaim = PRICE;
        });
        Seconds(1);

        // Holding the action allows a second call before the window has had a frame to close, so
        // the window itself has to refuse it.
        Action claim = ((UIButton2)Dev.Find($"{nameof(NewItemWindow)}.m_energyClaimButton")!).OnAction!;
        claim();
        claim();
        Settle();
        Assert.That((Gold - gold, Fuel), Is.EqualTo((paid, left)));
        Assert.That(reward[0].Count, Is.EqualTo(GIFT), "the opener's own list");
        // Either way the reward window has made room; the offer of Fuel is on top only when the
        // claim was refused.
        Assert.That((UI.TopWindow is StaminaPurchaseWindow, UI.WindowIsActive<NewItemWindow>()), Is.EqualTo((paid == 0, false)));
    }

    [Test]
    public void ARewardComesBackFromTheOfferOfFuelAndIsAnsweredOnce()
    {
        Inventory.SetResource(CurrencyType.Stamina, PRICE - 1);
        List<string> heard = [];
        Modals.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = [new(CurrencyStorage.Const.GoldId, GIFT)];
            window.ClaimRequiresEnergy = true;
            window.RequiredEnergyForClaim = PRICE;
            window.OnClose = () => heard.Add("closed");
            window.OnSuccessfulClaim = () => heard.Add("claimed");
        });
        Seconds(1);
        Play($"click {nameof(NewItemWindow)}.m_energyClaimButton");
        Assert.That((UI.TopWindow is StaminaPurchaseWindow, heard), Is.EqualTo((true, new List<string>())));

        // Fuel is topped up while the offer is still open. Popping the offer then brings back the
        // same reward window, with its callbacks still unanswered.
        Inventory.SetResource(CurrencyType.Stamina, PRICE);
        WindowStack.Instance!.Pop();
        Settle();
        Settle();
        int gold = Gold;
        Play($"click {nameof(NewItemWindow)}.m_energyClaimButton");
        // The order counts: OnClose is heard before OnSuccessfulClaim, and each of them once,
        // although the window had already given way to the offer before.
        Assert.That((Gold - gold, Fuel, string.Join(' ', heard)), Is.EqualTo((GIFT, 0, "closed claimed")));
    }

    [TestCase(false, 0, TestName = "The back key closes a list of what is paid already")]
    [TestCase(true, GIFT, TestName = "The back key neither loses nor takes what a list has still to pay")]
    public void TheBackKeyInAListOfRewards(bool pays, int paid)
    {
        int gold = Gold;
        Modals.AddModalTask<NonStackableRewardPackWindow>(window =>
        {
            window.Rewards = [new GenericReward(new SecureItemPack(CurrencyStorage.Const.GoldId, GIFT), 1)];
            window.GiveRewards = pays;
        });
        Settle();

        Play("key Escape");
        // After the back key nothing is paid in either case. A list that still has to pay stays
        // open, and the button below then brings the 5 Gold; a list that only shows its rewards
        // closes.
        Assert.That((UI.WindowIsActive<NonStackableRewardPackWindow>(), Gold - gold), Is.EqualTo((pays, 0)));
        if (pays)
            Play($"click {nameof(NonStackableRewardPackWindow)}.m_takeReward");
        Assert.That(Gold - gold, Is.EqualTo(paid));
    }

    /// <summary>
    /// One part short, no skin is made and the parts are kept; with the exact number, one skin is
    /// made and no part remains.
    /// </summary>
    [TestCase(-1, 0, TestName = "One part too few makes no skin")]
    [TestCase(0, 1, TestName = "Enough parts make the skin, once")]
    public void ASkinIsMadeOfItsParts(int more, int made)
    {
        HeroSkinData skin = HeroSkinStorage.Instance.Items.First(skin => skin.Creatable);
        HeroInstance ship = HeroInstance.Create(skin.HeroId, 1)!;
        ship.SkinIndex = skin.SkinIndex;
        // The counts checked at the end are absolute, so the test relies on a new player who has
        // neither this skin nor its parts.
        Inventory.Add(new ItemPack(skin.SkinBlueprintId, skin.SkinRequiredBlueprints + more));
        ShipSkinWindow.ShowShipPreview(ship, showGoTo: true);
        Seconds(1);

        Action make = ((UIButton2)Dev.Find($"{nameof(ShipSkinWindow)}.m_goToButton")!).OnAction!;
        make();
        make();
        Assert.That(Inventory.GetCount(skin.Id), Is.EqualTo(made));
        Assert.That(Inventory.GetCount(skin.SkinBlueprintId), Is.EqualTo(made == 1 ? 0 : skin.SkinRequiredBlueprints + more));
    }
}
