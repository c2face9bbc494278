using System.Reflection;
using System.Runtime.CompilerServices;
using Builder;
using Mono.Cecil.Cil;

namespace Tests;

/// <summary>
/// Whatever a player's record keeps is set by some code and asked for by some, and each time among it can be mended after the clock was
/// wrong.
/// </summary>
[Category("Guard")]
public sealed class IdleValueTests
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>They are kept, for saves that have them and for whoever makes use of them.</summary>
    private static readonly string[] s_idle =
    [
        "PlayerData.TutorialVersion", "PlayerData.RateAppShown", "PlayerData.ComixWatched", "PlayerData.HaveSeenDropoutMenuFirstTime",
        "PlayerData.AcceptedVersionOfLicenceAgreement", "PlayerData.AcceptedVersionOfChatAgreement", "PlayerData.MarkedForDeletion",
        "PlayerData.LastAssignedPlatform", "PlayerData.LastAssignedCurrency", "PlayerData.DebugTimeShift",

        // Whom the player has met and where he stands is asked of the server.
        "ArenaState.EnemyId", "GrandArenaState.EnemyIds", "BattlePassSeasonStatus.IsPlayerParticipatedInSeason",
        "BattlePassSeasonStatus.PlayerRankInLeaderboard", "EventLeaderboardGroup.Index", "EventRatingData.LeaderboardType",
        "EventRatingData.ActivityType",

        // Events of former years.
        "PlayerData.XmasEventState", "XmasEventState.DataHasTransfered", "SpringEventState.LootCollected",
        "SpringEventState.TotalLootCollected", "SpringEventState.SpawnPirate", "SpringEventState.LootBlocked",
        "SpringEventState.PlayerNotified", "SpringEventState.NotificationShowedTs", "HalloweenEventState.LootBlocked",
        "HalloweenEventState.BossesKilled", "HalloweenEventState.LastTimeBossKilledTs", "HalloweenEventState.PlayerNotified",
        "HalloweenEventState.NotificationShowedTs", "ValentineEventState.BossTotalDamage", "ValentineEventState.PlayerNotified",
        "ValentineEventState.NotificationShowedTs", "RouletteState.PlayerNotified", "RouletteState.NotificationShowedTs",

        // The single run of older records.
        "Crusade.ConfigId", "Crusade.LeagueId", "Crusade.CurrentMode", "Crusade.RaidStagesMax",

        // Noted or meant for later: nothing goes by them yet.
        "BattlepassState.IsSeasonEnded", "RouletteState.IsHistoryRewardReceived", "RouletteState.TotalAwardsAmount",
        "QuestStates.QuestsViewDate", "QuestStates.NewQuests", "QuestStates.ConditionCountersStorage",
        "CounterValuesForConditionStorage.Values", "ConditionToValueInstance.QuestKey", "IAPStoreSlotState.AsyncPurchase_PendingTs",
        "EventHistoryData.RewardClaimedTimestamp", "SpaceLootState.LastClaimTimestampSeconds", "EncounterState.PositionCoolDown",
        "DailyNewbiesRewardsState.LastOpenedTime",
    ];

    /// <summary>Named like times, but durations, or what is only compared with the server's or the configuration's word.</summary>
    private static readonly string[] s_free =
    [
        "PlayerData.Ts", "HeroUpgradeSlot.SpeedBuffTime", "TitanState.BattleEndTime", "QuestsChainState.ResetTimestamp",
        "SpaceLootState.LastRewardReceivedTimestamp",
    ];

    [Test]
    public void EachIsSetAndAskedFor()
    {
        PropertyInfo[] values = FindValues();
        string[] unset = [.. values.Where(value => !IsSet(value)).Select(NameOf)];
        string[] unasked = [.. values.Where(value => !IsUsed(value, "get")).Select(NameOf)];
        Assert.Multiple(() =>
        {
            Assert.That(unset.Except(s_idle), Is.Empty,
                "No code sets these values of the player's record. Let the rules to which they belong do so");
            Assert.That(unasked.Except(s_idle), Is.Empty,
                "No code asks for these values of the player's record. Let rules or a window go by them, or leave them out");
            Assert.That(s_idle.Except(unset.Union(unasked)), Is.Empty,
                "These are in use by now: take them out of the list in IdleValueTests");
        });
    }

    [Test]
    public void EachTimeIsAMoment()
    {
        string[] suffixes = ["Ts", "Time", "Timestamp", "Date"];
        IEnumerable<string> unmarked = FindValues()
            .Where(value => value.PropertyType == typeof(DateTime) || Array.Exists(suffixes, value.Name.EndsWith))
            .Where(value => value.PropertyType != typeof(bool) && !value.IsDefined(typeof(MomentAttribute))).Select(NameOf);
        Assert.That(unmarked, Is.EquivalentTo(s_free),
            "Mark each time that the game notes in the player's record with [Moment]. List the others in IdleValueTests");
    }

    private static PropertyInfo[] FindValues()
    {
        // What stands in tables and in the configuration, and what comes by mail, is written by others.
        HashSet<Type> met = [];
        foreach (Type root in DesignData.TypesByPath.Values.Append(typeof(GeneralData)).Append(typeof(EventDataBase)))
            Visit(root, met);
        HashSet<Type> foreign = [.. met];
        Visit(typeof(PlayerData), met);
        return [.. met.Except(foreign).SelectMany(type => type.GetProperties(OWN)).Where(IsKept)];
    }

    /// <summary>Goes through all records that a type saves, itself among them.</summary>
    private static void Visit(Type type, HashSet<Type> met)
    {
        foreach (Type part in type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments)
            Visit(part, met);
        if (type.Assembly != typeof(PlayerData).Assembly || !met.Add(type))
            return;

        if (type.BaseType is { } general)
            Visit(general, met);
        foreach (AsAttribute kind in type.GetCustomAttributes<AsAttribute>(inherit: false))
            Visit(kind.Type, met);
        foreach (MemberInfo member in type.GetMembers(OWN).Where(member => member.IsDefined(typeof(MemberAttribute))))
            Visit(member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType, met);
    }

    /// <summary>One with code of its own only gives another value its saved form.</summary>
    private static bool IsKept(PropertyInfo property) =>
        property.IsDefined(typeof(MemberAttribute)) && property.GetMethod!.IsDefined(typeof(CompilerGeneratedAttribute));

    /// <summary>A list or a section is filled by whoever gets it. Some values are handed to the constructor, or it asks for them.</summary>
    private static bool IsSet(PropertyInfo value) =>
        IsUsed(value, "set") || (value.PropertyType is { IsValueType: false } type && type != typeof(string) && IsUsed(value, "get"))
        || Uses(value.DeclaringType!).Any(use => use.Name == $"<{value.Name}>k__BackingField" && use.Member == ".ctor"
            && use.Code?.Previous?.OpCode.Code is Code.Ldarg_1 or Code.Ldarg_2 or Code.Ldarg_3 or Code.Ldarg_S or Code.Call);

    /// <summary>Also by one of the interfaces that its record has.</summary>
    private static bool IsUsed(PropertyInfo value, string how) =>
        value.DeclaringType!.GetInterfaces().Prepend(value.DeclaringType).SelectMany(Uses).Any(use => use.Name == $"{how}_{value.Name}");

    private static IEnumerable<CodeUse> Uses(Type type)
    {
        Type written = type.IsGenericType ? type.GetGenericTypeDefinition() : type;
        return CodeIndex.Of(nameof(Game)).UsesOf(written).Concat(CodeIndex.Of(nameof(Server)).UsesOf(written));
    }

    private static string NameOf(PropertyInfo value) => $"{value.DeclaringType!.Name.Split('`')[0]}.{value.Name}";
}
