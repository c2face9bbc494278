/*
 * Finds the reporting operations of EventManager and EventBuilder by reflection, calls each with
 * made-up arguments and compares the resulting lines with an embedded list. Call gets its
 * arguments from Sample, which looks in m_samples for types that need a prepared object, and reads
 * the outcome through SentTails. That method empties the queue, so each operation is judged alone.
 * Two more tests cover a reward list that throws while it is read and the amount reported with a
 * gift. Each test calls StartReporting before it sends anything.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Every operation that reports something, called with sample arguments: Events.txt holds the event that each must make, without the
/// opening keys, or a dash for none. After adding an operation, put the line that the failure prints there.
/// </summary>
public sealed partial class EventCatalogueTests : PlayerTest
{
    private static readonly string[] s_lines =
    [
        .. new StreamReader(typeof(EventCatalogueTests).Assembly.GetManifestResourceStream("Events.txt")!).ReadToEnd()
            .Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries),
    ];

    /// <summary>
    /// Makers keyed by the exact parameter type, called anew for each argument, so an operation
    /// that changes its argument doesn't spoil the next one's. The battle is the exception: its
    /// maker returns the same object each time.
    /// </summary>
    private readonly Dictionary<Type, Func<object>> m_samples = [];

    private static SecureItemPack[] Packs => [new SecureItemPack(TestItems.ORE, 5), new SecureItemPack(TestItems.GOLD, 2)];

    [Test]
    public void EveryOperationMakesItsEvent()
    {
        StartReporting();
        // Name, tries, goods and ships are set by hand because events may carry them and the
        // expected lines are fixed; RemoveRange leaves the first ship only.
        Me.Name = "Tallow";
        Me.FlappyTries = 2;
        Give(TestItems.ORE, 3);
        Ships.Heroes.RemoveRange(1, Ships.Count - 1);
        BattleInstance battle = CreateBattle();
        m_samples[typeof(BattleInstance)] = () => battle;
        m_samples[typeof(IAdsProvider)] = () => new TestAds();
        m_samples[typeof(IEnumerable<IRewardWithMultiplier>)] = () => new IRewardWithMultiplier[] { new GenericReward(Packs[0], 3) };
        m_samples[typeof(IReadOnlyList<(SpaceAdventureConfig.SpaceAdventureResultConfig.ResultType, int)>)] =
            () => new[] { (SpaceAdventureConfig.SpaceAdventureResultConfig.ResultType.TimeLeft, 30), (default, 4) };
        m_samples[typeof(Dictionary<int, List<SecureItemPack>>)] = () =>
            new Dictionary<int, List<SecureItemPack>> { [3] = [Packs[0]], [8] = [.. Packs] };
        m_samples[typeof(IReadOnlyList<float[]>)] = () => new float[][] { [1.5f, -2], [0.1f, 1e-3f] };
        m_samples[typeof(IReadOnlyList<string>)] = () => new[] { "a.bundle", "b" };
        m_samples[typeof(int[])] = () => new[] { 5, 6 };
        m_samples[typeof(bool)] = () => true;
        m_samples[typeof(float)] = () => 0.129f;
        m_samples[typeof(double)] = () => -0.5;
        m_samples[typeof(MissionData)] = () => MissionData.Get(EpisodeData.Get(TestData.EPISODE_2)!.MainMissions[0])!;
        m_samples[typeof(StoreState)] = () =>
        {
            var store = new StoreState();
            store.Init(() => new StoreData(), "dn2");
            return store;
        };
        m_samples[typeof(PurchaseContextBase)] = () =>
            new ItemsPurchaseContext { StoreSlotId = 4, ServerProductId = 5, StoreProductId = "gold" };
        m_samples[typeof(BattleResult)] = () => new BattleResult(battle, BattleEndType.Victory);

        // Collected into an array at once: a lazy sequence would call every operation again each
        // time it is compared below.
        string[] made = [.. Operations().Select(operation => $"{Signature(operation)} {Call(operation)}")];

        Assert.That(made, Is.Not.Empty);
        // A report that breaks is logged instead of thrown, so without this check it would pass
        // for an operation that makes no event.
        Assert.That(TakeLogged(LogKind.Error), Has.None.Contains("can't be made"));
        // The comparison runs both ways and ignores order. An event whose content changed shows up
        // twice, with its new line as surprising and its old one as missing.
        string[] surprising = [.. made.Except(s_lines)], missing = [.. s_lines.Except(made)];
        Assert.That(surprising.Length + missing.Length, Is.Zero, () => string.Join('\n', surprising.Append("but not:").Concat(missing)));
    }

    [Test]
    public void WhatBreaksAReportReachesNoCaller()
    {
        StartReporting();
        // Broken is an iterator, so nothing is thrown here but only when the report reads past the
        // first pack, in the middle of its work.
        EventManager.SendSpaceLootResourcesCollected(Broken(), false);
        EventBuilder left = EventManager.CreateBuffPurchaseDone(Broken(), 4);
        EventManager.Instance.Send(left);

        // The loot event is lost as a whole, while the builder survives without its goods and can
        // still be sent. Each of the two failures leaves one error in the log.
        Assert.That(SentTails(), Is.EqualTo((string[])["BuffPurchased:\"team_level\":1,\"buff_number\":4}"]));
        Assert.That(TakeLogged(LogKind.Error), Has.Exactly(2).Contains("broken goods"));

        static IEnumerable<IItemPack> Broken()
        {
            yield return Packs[0];
            throw new InvalidOperationException("broken goods");
        }
    }

    [Test]
    public void AGiftIsReportedWithWhatThePlayerHoldsAfterIt()
    {
        StartReporting();
        Give(TestItems.ORE, 3);
        GeneralData.Current.DailyNewbiesRewardsData = new DailyNewbiesRewardsData { LeftBanner = new() { Item = new(TestItems.ORE, 2) } };
        Me.DailyNewbiesRewardState.ClaimLeftBannerReward();

        // 3 ORE held and 2 given make 5; an event made before the gift was added would say 3.
        Assert.That(SentTails().Single(), Does.Contain("\"amount\":5,\"delta\":2"));
    }

    private static void StartReporting()
    {
        GameCore.Create();
        EventManager.Instance.Init();
    }

    /// <summary>
    /// Create itself is left out, as it only opens a builder. A generic method can't be invoked
    /// while its type parameter is open, so it is closed with SecureItemPack.
    /// </summary>
    private static IEnumerable<MethodInfo> Operations() =>
        from type in new[] { typeof(EventManager), typeof(EventBuilder) }
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        where method.Name.StartsWith("Send") || (method.Name.StartsWith("Create") && method.Name != nameof(EventBuilder.Create))
        select method.IsGenericMethod ? method.MakeGenericMethod(typeof(SecureItemPack)) : method;

    /// <summary>
    /// Holds parameter names without types, so renaming a parameter changes the expected line, too.
    /// </summary>
    private static string Signature(MethodInfo operation) =>
        $"{operation.Name}({string.Join(",", operation.GetParameters().Select(parameter => parameter.Name))})";

    /// <summary>The events queued since the last call, without the keys that every event opens with.</summary>
    private static List<string> SentTails()
    {
        // The queue is read back from its saved file, so Save has to come first. RemoveAll comes
        // last, or these events would be counted for the next operation as well.
        EventManager.Instance.Save();
        List<Event> sent = LocalData.Load<EventManager.PersistentData>(LocalData.TAnalyticsDataFile)!.Events;
        EventManager.Instance.RemoveAll();
        // System, model, language and versions differ between machines and builds, so fixed words
        // take their place before the lines are compared.
        return sent.ConvertAll(evt => Opening().Replace(evt.Json, "$1:").Replace(Device.os, "OS").Replace(Device.model, "MODEL")
            .Replace($"\"country_code\":\"{Device.language}\"", "\"country_code\":\"en\"")
            .Replace($"{VersionNumber.ClientVersionString}_{VersionNumber.ServerVersion}", "VERSION"));
    }

    /// <summary>
    /// Matches from the start of the event through its location and a following comma, and keeps
    /// the name as group 1: an event BuffPurchased with a team level becomes
    /// BuffPurchased:"team_level":1 and so on. An event with another time or location doesn't
    /// match, keeps its whole opening and so fails the comparison.
    /// </summary>
    [GeneratedRegex(@"^\{""event_name"":""([^""]*)"",""event_time"":1767614400000,""" +
        @"device_id"":""\w+"",""location_name"":""InvalidSession\.Unknown"",?")]
    private static partial Regex Opening();

    private static BattleInstance CreateBattle()
    {
        Player attacker = new("A", BattleSide.Agressor), wave = new("B", BattleSide.Defender);
        attacker.AddUnit(HeroInstance.Create(TestData.WINDLASS, 3), BattlePos.Front);
        wave.AddUnit(HeroInstance.Create(TestData.PLUMBLINE, 2), BattlePos.Front);
        return BattleInstance.Create(attacker, [wave], BattleType.Destroyer, 60)!;
    }

    private string Call(MethodInfo operation)
    {
        // Sample raises this before use, so the numbers of an operation are 11, 12 and so on: two
        // swapped arguments show in the line. Starting again for each operation keeps a new
        // parameter in one from changing the lines of others.
        int number = 10;
        object? made = operation.Invoke(null, [.. operation.GetParameters().Select(parameter => Sample(parameter, ref number))]);
        // Send operations queue their event themselves; what a Create operation returns has to be
        // sent here to be seen.
        if (made is EventBuilder builder)
            EventManager.Instance.Send(builder);
        else if (made is Event evt)
            EventManager.Instance.Send(evt);
        return SentTails() is [var only] ? only : "-";
    }

    /// <summary>
    /// The order of the checks matters: numbers, strings and enums are settled before m_samples is
    /// asked, so an entry there for one of those types would have no effect, except for float and
    /// double, which aren't caught earlier.
    /// </summary>
    private object? Sample(ParameterInfo parameter, ref int number)
    {
        Type type = parameter.ParameterType;
        if (type == typeof(int) || type == typeof(long))
            return Convert.ChangeType(++number, type);
        if (type == typeof(string))
            return parameter.Name;
        // GetValues sorts by value, so this is the highest one, which differs from the default
        // wherever an enum has several values.
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1);
        if (m_samples.TryGetValue(type, out Func<object>? make))
            return make();
        // An array of SecureItemPack also fits interfaces such as a sequence of IItemPack, so one
        // test covers many parameter types. A class without a parameterless constructor gets null.
        return type.IsAssignableFrom(typeof(SecureItemPack[])) ? Packs
            : type == typeof(IItemPack) ? Packs[0]
            : type.IsValueType || type.GetConstructor([]) != null ? Activator.CreateInstance(type)
            : null;
    }
}
