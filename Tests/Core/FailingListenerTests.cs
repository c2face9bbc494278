using System.Linq.Expressions;
using System.Reflection;
using Expression = System.Linq.Expressions.Expression;
using static Tests.TestItems;

namespace Tests;

/// <summary>While every listener of the game fails, whatever pays still pays all, and whatever watches goes on.</summary>
public sealed class FailingListenerTests : PlayerTest
{
    private const int SLOT = 1;

    private static readonly string[] s_rules = ["Game.Core", "Game.Economy", "Game.Modes", "Game.Net"];

    private static int s_faults;

    private readonly List<Action> m_removals = [];

    private static readonly Dictionary<string, Action> s_payments = new()
    {
        ["a shop"] = () => Me.MainStoreState.Purchase(SLOT),
        ["the offer of the day"] = () => Me.MainStoreState.PurchasePromo(out _),
        ["the exchanger"] = () => Me.ExchangerState.Exchange(),
        ["the reward of the day"] = () => Me.DailyRewardGridState.Claim(ads: false),
        ["a subscription"] = () =>
        {
            Me.Subscriptions.AddItemsToStorage(1, [new(ORE, 3), new(PLATE, 2)]);
            Me.Subscriptions.ClaimCollectedItems();
        },
        ["a gift"] = () =>
        {
            Me.AddToMail(new GiftMessage(new PlayerInfo(), new ItemPack(ORE, 4)));
            MailClaim.Take(Me.Mail.OfType<GiftMessage>().Single());
        },
        ["the inbox"] = () => new InboxManager().OnPopStoredEvents(
            [new AddExpMessage { Amount = 150 }, new AddExpMessage { Amount = 150, isVIP = true }]),
        ["a battle"] = () =>
        {
            var reward = new BattleReward();
            reward.AddItems([new SecureItemPack(ORE, 2), new SecureItemPack(VALVE, 1)]);
            reward.AddPlayerExperience(250);
            reward.AddExperience(90);
            reward.Pay(Me, [Windlass]);
        },
        ["a flight"] = () =>
        {
            SpaceAdventureState flight = Me.SpaceAdventureStateStorage.GetOrCreateState(12, 3);
            flight.SetupGameplay(SpaceAdventureConfig.DefaultConfig);
            flight.Begin();
            flight.CollectWorldItem(new() { ItemId = ORE, CollectedAmountMin = 5, CollectedAmountMax = 5 });
            flight.EndAdventure(SpaceAdventureEndTrigger.ExitPointReached);
            Assert.That(flight.GameState, Is.EqualTo(SpaceAdventureGameState.Finished));
        },
        ["a ship's next star"] = () =>
        {
            Inventory.Add(new ItemPack(TestData.WINDLASS, 500));
            Windlass.PayAndUpgradeRank(Inventory);
        },
        ["a module's next level and rank"] = () =>
        {
            Windlass.MaxLevel = 2;
            Windlass.Level = 2;
            Windlass.AutoModule.PayAndIncreaseLevel(Inventory);
            Windlass.AutoModule.IncreaseRank();
        },
    };

    [TearDown]
    public void StopFailing()
    {
        m_removals.ForEach(remove => remove());
        m_removals.Clear();
        s_faults = 0;
        Logged.RemoveAll(entry => entry.Text.Contains("a failing listener"));
    }

    [TestCaseSource(nameof(Payments))]
    public void APaymentIsMadeWhole(string payer)
    {
        string before = Purse();
        Prepare();
        s_payments[payer]();
        string paid = Purse();
        Assert.That(paid, Is.Not.EqualTo(before));

        App.StartHeadless(typeof(GameStart).Assembly);
        StartPlayer();
        Prepare();
        FailEverywhere();
        s_payments[payer]();

        Assert.That(Purse(), Is.EqualTo(paid));
        Assert.That(s_faults, Is.Positive);
    }

    [Test]
    public void DaysTimersAndEventsGoOn()
    {
        List<string> heard = [];
        FailEverywhere();
        TimerManager.Handlers.AppendTickHandler(Source.Ad, static _ => throw Fault());
        TimerManager.Handlers.AppendCompletedHandlerToFront(Source.Ad, static _ => throw Fault());
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Ad, _ => heard.Add("ad"));
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Loot, _ => heard.Add("loot"));
        TimerManager.AddOrUpdateSimpleTimer(Source.Ad, 10);
        TimerManager.AddOrUpdateSimpleTimer(Source.Loot, 10);
        void HearDay() => heard.Add("day");
        DailyLogicTimer.OnDayStart += HearDay;
        m_removals.Add(() => DailyLogicTimer.OnDayStart -= HearDay);
        GameplayEventsObserverTask.Start();

        for (int day = 0; day < 2; day++)
        {
            PassTime(86400);
            Seconds(2.2f);
        }

        GameplayEvent running = SampleEvents.Run(EventActivity.Arena);
        running.StartUnixTime = GameplayEvents.CurrentUnixTime;
        running.DurationMin = 60;
        GeneralData.Current = Rududa.Deserialize<GeneralData>(Rududa.Serialize(GeneralData.Current))!;
        Seconds(3);

        Assert.That(heard, Is.EquivalentTo((string[])["ad", "loot", "day", "day"]));
        Assert.That(GameplayEvents.IsCurrentEvent(running.ServerId));
    }

    private static IEnumerable<TestCaseData> Payments() =>
        s_payments.Keys.Select(payer => new TestCaseData(payer).SetArgDisplayNames(payer));

    private static InvalidOperationException Fault()
    {
        s_faults++;
        return new InvalidOperationException("a failing listener");
    }

    private static void Prepare()
    {
        static ItemPackWithPrice Pack(int itemId) => new(itemId, 3, new ResourcePrice(CurrencyType.Gold, 10));

        StoreData shop = GeneralData.Current.MainStore;
        shop.Slots = [new() { SlotId = SLOT, SlotType = StoreSlotType.SingleItem, SingleItem = Pack(ORE) }];
        shop.PromoSlots = [new() { Item = Pack(PLATE) }];
        GeneralData.Current.DailyRewards.Grids = [new() { Id = 7, Rewards = [new() { Item = new(ORE, 2) }] }];
        ExchangerData exchanger = GeneralData.Current.Exchanger;
        exchanger.VipToItemCount = Records.Table((0, 5));
        exchanger.CountToSilver = Records.Table((0, 100));
        exchanger.CountToGold = Records.Table((0, 10));
        Inventory.AddRange([new SecureItemPack(GOLD, 1000), new SecureItemPack(SILVER, 100_000)]);
    }

    private static string Purse() => string.Join(", ", Inventory.GetItems().Select(id => $"{id} x {Inventory.GetCount(id)}")
        .Append($"level {Me.Level} + {Me.Experience}, VIP {Me.VIPLevel} + {Me.VIPExperience}, {Me.DailyRewardGridState.ClaimCount} days")
        .Append($"ship {Windlass.Level} + {Windlass.Experience}, {Windlass.Rank} + {Windlass.RankUpgradeCount}")
        .Append($"module {Windlass.AutoModule.Level}, {Windlass.AutoModule.Rank}"));

    /// <summary>Adds a listener that fails to the event bus, and to each event that the rules raise.</summary>
    private void FailEverywhere()
    {
        GameEventManager.AddHandler(FailOnEvent);
        m_removals.Add(static () => GameEventManager.RemoveHandler(FailOnEvent));
        const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public;
        foreach (Type type in typeof(GameStart).Assembly.GetTypes())
        {
            if (type.ContainsGenericParameters || !s_rules.Contains(type.Namespace))
                continue;

            foreach (EventInfo raised in type.GetEvents(STATICS))
            {
                Delegate listener = Failing(raised.EventHandlerType!);
                raised.AddEventHandler(null, listener);
                m_removals.Add(() => raised.RemoveEventHandler(null, listener));
            }

            foreach (PropertyInfo raised in type.GetProperties(STATICS).Where(IsRaised))
            {
                Delegate listener = Failing(raised.PropertyType);
                raised.SetValue(null, Delegate.Combine((Delegate?)raised.GetValue(null), listener));
                m_removals.Add(() => raised.SetValue(null, Delegate.Remove((Delegate?)raised.GetValue(null), listener)));
            }
        }
    }

    private static bool IsRaised(PropertyInfo property) => property.CanWrite && property.PropertyType.IsAssignableTo(typeof(Delegate))
        && property.Name.StartsWith("on", StringComparison.OrdinalIgnoreCase);

    private static void FailOnEvent(GameEventBase e) => throw Fault();

    private static Delegate Failing(Type handler)
    {
        MethodInfo call = handler.GetMethod("Invoke")!;
        ParameterExpression[] parameters = [.. call.GetParameters().Select(parameter => Expression.Parameter(parameter.ParameterType))];
        Expression fault = Expression.Throw(Expression.Call(((Func<InvalidOperationException>)Fault).Method), call.ReturnType);
        return Expression.Lambda(handler, fault, parameters).Compile();
    }
}
