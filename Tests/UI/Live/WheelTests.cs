/*
 * Checks the wheel's angles by calculation, and its payment by playing spins through the page or
 * by setting up the state of a begun one. The state for an event and a roulette carries the debt:
 * NextRewardReceived is true while a prize is owed and false once it is paid. Page tests start a
 * sample event that names the first configured roulette, open the window with the same ids and
 * then wait longer than the longest spin.
 */
namespace Tests;

/// <summary>The prize wheel: where its needle stops, and that a spin is paid whatever becomes of its page.</summary>
public sealed class WheelTests : UITest
{
    /// <summary>
    /// Asking also creates a missing state, so a test gets one for an event whose page was never
    /// opened.
    /// </summary>
    private static RouletteState State(GameplayEvent e) =>
        PlayerData.Current.RouletteStateStorage.GetOrCreateState(e.ServerId, e.RouletteId);

    [Test]
    public void TheNeedleStopsWithinTheDrawnSlot()
    {
        const int SLOTS = 8;
        // The fixed seed repeats the same thousand spins in each run, so a failure can be
        // reproduced.
        var random = new Random(7);
        for (int spin = 0; spin < 1000; spin++)
        {
            int slot = random.Next(SLOTS);
            float start = WheelSpin.Normalized(random.Next(-2000, 2000)),
                target = WheelSpin.Target(slot, SLOTS, random.NextSingle(), random.Next(1440));
            float needle = WheelSpin.AngleAt(start, target, 1);

            // The first card stands at the top, where the needle is at 90 degrees.
            float off = WheelSpin.Normalized(needle - 90 - WheelSpin.SlotAngle(slot, SLOTS) + 180) - 180;
            // Eight slots are 45 degrees wide each, so the needle must stay within 22.5 - 2.9 =
            // 19.6 degrees of the slot's middle. The shift by 180 before and after Normalized
            // folds the difference around zero: 350 degrees off counts as -10.
            Assert.That(MathF.Abs(off), Is.LessThan(360f / SLOTS / 2 - 2.9f));
            Assert.That(start - target, Is.GreaterThan(360), "it turns with the clock, and more than once");
            Assert.That(WheelSpin.SlotAt(needle, SLOTS), Is.EqualTo(slot), "its light is the drawn one's");
        }
    }

    [Test]
    public void ASpinIsPaidThoughItsPageHasGoneAndTheGameTakesInput()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        RouletteEventWindow page = UI.GetWindow<RouletteEventWindow>();
        SampleEvents.BindTo(page);
        RouletteConfig config = RouletteStateStorage.RouletteConfigs[0];
        GameplayEvent e = SampleEvents.Run($",\"roulette_id\":\"{config.Id}\"", EventActivity.SpinOfFortune);
        // Gives enough of the spin's currency to pay for it. The cast throws if this roulette asks
        // for another kind of price.
        PlayerData.Current.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(((ResourcePrice)config.SpinResource).Resource), 1000));
        WindowStack.Create().Push<RouletteEventWindow>(window =>
            window.CurrentContext = new RouletteEventWindow.Context { EventId = e.ServerId, ConfigId = config.Id });
        Settle();

        Play($"click {nameof(RouletteEventWindow)}.m_roulettePanel.m_rollOnce\nclick {nameof(DialogWindow)}.m_buttonAccept");
        RouletteState state = State(e);
        Assert.That((state.NextRewardReceived, UI.WindowIsActive<ColliderWindow>()), Is.EqualTo((true, true)),
            "owed, and nothing else can be pressed");

        // NextRewardId holds a slot's id, not an item's, so the prize is looked up among the
        // configured rewards. It is read while the spin is still owed.
        int slot = state.NextRewardId;
        SecureItemPack prize = config.RewardConfigs.Find(reward => reward.SlotId == slot)!.Items[0];
        // Counted after the spin was accepted, so a price in the same currency as the prize
        // doesn't blur the comparison.
        int before = PlayerData.Current.Inventory.GetCount(prize.Id);
        // The page goes while the wheel still turns. The wait then covers the longest spin and one
        // second more, so the payment has to come without the page.
        WindowStack.Instance!.Pop();
        Seconds(config.SpinIterationSecondsMaxValue + 1);
        Assert.That((state.NextRewardReceived, UI.WindowIsActive<ColliderWindow>()), Is.EqualTo((false, false)));
        // Other prizes aren't looked for in the inventory; for them the cleared debt is the proof.
        if (prize.ItemData is CurrencyData)
            Assert.That(PlayerData.Current.Inventory.GetCount(prize.Id), Is.GreaterThan(before));
    }

    [Test]
    public void OneSpinIsFreeWhileAnAdvertisementWaitsAndTheFirstChestIsOpen()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        RouletteConfig config = RouletteStateStorage.RouletteConfigs[0];
        config.EnableAdsSpin = true;
        SampleEvents.BindTo(UI.GetWindow<RouletteEventWindow>());
        GameplayEvent e = SampleEvents.Run($",\"roulette_id\":\"{config.Id}\"", EventActivity.SpinOfFortune);
        WindowStack.Create().Push<RouletteEventWindow>(window =>
            window.CurrentContext = new RouletteEventWindow.Context { EventId = e.ServerId, ConfigId = config.Id });
        Settle();
        Assert.That(Single(), Is.EqualTo("paid"));

        // It becomes ready while the player looks on.
        TutorialLogic.Progress lesson = PlayerData.Current.Tutorial.GetProgress(TutorialType.FirstChest)!;
        // The advertisement is offered while the lesson is open, so only the lesson can hold the
        // free spin back.
        lesson.IsCompleted = false;
        TestAds.Offer(config.AdsSpinType);
        Seconds(1.5f);
        Assert.That(Single(), Is.EqualTo("paid"), "before the lesson");
        lesson.IsCompleted = true;
        Seconds(1.5f);
        Assert.That(Single(), Is.EqualTo("free"));

        // Taken just before the press, since unchanged gold shows that the spin was free.
        int gold = PlayerData.Current.Inventory.GetResource(CurrencyType.Gold);
        Play($"click {nameof(RouletteEventWindow)}.m_roulettePanel.m_watchAds.m_watchAdButton");
        Seconds(1.5f);
        Assert.That((State(e).NextRewardReceived, PlayerData.Current.Inventory.GetResource(CurrencyType.Gold), Single()),
            Is.EqualTo((true, gold, "")), "it turns, and can't be turned again");
        Seconds(config.SpinIterationSecondsMaxValue + 1);
        Assert.That(Single(), Is.EqualTo("paid"), "there is one a day");

        // Names the visible buttons: "paid", "free", "paid free" for both and an empty text for
        // none. A path that leads to no button counts as not visible.
        static string Single() => string.Join(' ', new[] { ("m_rollOnce", "paid"), ("m_watchAds.m_watchAdButton", "free") }
            .Where(button => Dev.Find($"{nameof(RouletteEventWindow)}.m_roulettePanel.{button.Item1}") is UIButton2 { obj.active: true })
            .Select(button => button.Item2));
    }

    [Test]
    public void SpinsThatTheVipStoreLacksAreSoldInAPopUpAlsoToWhoNeverBoughtAny()
    {
        const int SLOT = 987_654;
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        RouletteConfig config = RouletteStateStorage.RouletteConfigs[0];
        config.SpinCurrencyOfferId = SLOT;
        config.RedirectOfferToVipShop = true;
        // The roulette's offer id is given a slot in the purchase store's context list, which is
        // where the pop-up can find it.
        GeneralData.Current.IAPStore.ContextSlots.Add(new IAPStoreContextSlot { SlotId = SLOT });
        PlayerData.Current.RouletteStateStorage.GetOrCreateState(1, config.Id).ShowBuySpinResourceOffer();
        Settle();
        Assert.That(OpenWindows, Does.EndWith(nameof(ResourceContextPurchaseWindow)));
    }

    [Test]
    public void AQuitDuringASpinIsMadeGoodAtTheNextStart()
    {
        PlayerStart.Begin();
        SampleEvents.BindTo(UI.GetWindow<RouletteEventWindow>());
        int config = RouletteStateStorage.RouletteConfigs[0].Id;
        RouletteState state = State(SampleEvents.Run($",\"roulette_id\":\"{config}\"", EventActivity.SpinOfFortune));
        state.AssignConfig(config);
        state.BeginSpin(out _);
        // Leaves the state as a quit would: a spin has begun, its prize is owed and no page is
        // there to finish it.
        state.NextRewardReceived = true;
        int awards = Total();
        PlayerData.Current.RouletteStateStorage.FinishOwedSpins();
        PlayerData.Current.RouletteStateStorage.FinishOwedSpins();
        Assert.That((state.NextRewardReceived, Total() > awards), Is.EqualTo((false, true)));

        // Heroes are counted too, since a prize may be a hero instead of an item. An item that
        // lies in two slots is counted twice, and the total still rises when it is paid.
        int Total() =>
            RouletteStateStorage.RouletteConfigs[0].RewardConfigs.Sum(reward => PlayerData.Current.Inventory.GetCount(reward.Items[0].Id))
            + PlayerData.Current.HeroCollection.Heroes.Count;
    }
}
