/*
 * Finds the reward for a place on a board, with ranks counted from 0. Get chooses between the clan
 * and the player boards by the kind of entry, while Pays has just the board and tries the clans
 * first, then the players. Both switches lead to a list of brackets: directly in the
 * configuration, in a reward table found by its id, or through a live or past event that names
 * such a table. Null means no reward all the way through, and Pays relies on it to tell which
 * boards pay.
 */
namespace Game.UI;

/// <summary>What a place on a board is worth.</summary>
public static class LeaderboardRewards
{
    /// <summary>The goods for an entry's place, the best last. Null where the board pays nothing, or the entry has no score.</summary>
    public static List<SecureItemPack>? Get(ILeaderboardEntry entry, LeaderboardType board)
    {
        // Having a place isn't enough: a score of 0 is paid nothing, whatever the rank. Fighters
        // against the clan boss are left out here because the board alone wouldn't tell them
        // apart.
        if (entry.Scores < 1 || entry is ClanBossLeaderboardInfo)
            return null;

        ArenaLeagueReward? reward = entry is ClanLeaderboardInfo ? GetForClan(board, entry.Rank) : GetForPlayer(board, entry.Rank);
        // Written as a call on Enumerable because a list's own Reverse would turn it round in
        // place. The result is a new list, so the configured reward keeps its order for other
        // readers.
        return reward is null ? null : [.. Enumerable.Reverse(reward.items)];
    }

    /// <summary>Whether at least the first place of a board is worth something.</summary>
    public static bool Pays(LeaderboardType board) => (GetForClan(board, 0) ?? GetForPlayer(board, 0)) is not null;

    /// <summary>
    /// A board missing here gives null, which lets Pays go on to the player boards. A new clan
    /// board has to be added here, as Get asks no other method for clan entries.
    /// </summary>
    private static ArenaLeagueReward? GetForClan(LeaderboardType board, int rank) => board switch
    {
        LeaderboardType.Clans => FromTable(GeneralData.Current.Clans.LeaderboardId, rank),
        LeaderboardType.ClanWar => FromTable(GeneralData.Current.ClanWar.LeaderboardRewardId, rank),
        LeaderboardType.GrandArenaClans => Find(GeneralData.Current.GrandArenaConfig.ClanRewards, rank),
        LeaderboardType.EventCrusadeClans => FromEvent(rank, EventType.Crusade, EventActivity.Crusade, second: true),
        _ => null,
    };

    /// <summary>
    /// One event can pay two boards: the spin of fortune pays AncientEyeEventCurrency from its
    /// first table and RouletteWheelCurrency from its second. Boards that pass themselves as daily
    /// are looked up in the event's daily list instead, if it has one.
    /// </summary>
    private static ArenaLeagueReward? GetForPlayer(LeaderboardType board, int rank) => board switch
    {
        LeaderboardType.CurrentArena =>
            (LeaderboardsWindow.LeagueData ?? ArenaStateObserverTask.LeagueConfig)?.GetSeasonReward(rank, out _),
        LeaderboardType.Titan => GetForTitan(rank),
        LeaderboardType.GrandArena => Find(GeneralData.Current.GrandArenaConfig.rewards, rank),
        LeaderboardType.BattlePass => Find(GeneralData.Current.Battlepass.CurrentSeason?.LeaderboardRewards, rank),
        LeaderboardType.Flappy => FromEvent(rank, EventType.FlappyCrusade, EventActivity.FlappyCrusade),
        LeaderboardType.EventContainer => FromEvent(rank, EventType.ContainerItemDrop, EventActivity.Container3),
        LeaderboardType.EventCrusadeGlobal => FromEvent(rank, EventType.Crusade, EventActivity.Crusade),
        LeaderboardType.Cyberpunk => FromEvent(rank, EventType.ItemsDrop, EventActivity.Cyberpunk),
        LeaderboardType.Xmas2021BossDamage => FromEvent(rank, EventType.Custom, EventActivity.Xmas2021),
        LeaderboardType.SpringEventCurrency032022 => FromEvent(rank, EventType.Custom, EventActivity.SpringEvent032022),
        LeaderboardType.ImmortalBossCurrency => FromEvent(rank, EventType.Custom, EventActivity.SummerEvent062022),
        LeaderboardType.ImmortalBossDamage => FromEvent(rank, EventType.Custom, EventActivity.GenericImmortalBoss, second: true),
        LeaderboardType.AncientEyeEventCurrency => FromEvent(rank, EventType.Custom, EventActivity.SpinOfFortune),
        LeaderboardType.RouletteWheelCurrency => FromEvent(rank, EventType.Custom, EventActivity.SpinOfFortune, second: true, daily: board),
        LeaderboardType.AdventurePoints => FromEvent(rank, EventType.Custom, EventActivity.SpaceAdventure, daily: board),
        LeaderboardType.GenericRoulette1Spins => FromEvent(rank, EventType.Custom, EventActivity.GenericRoulette1, daily: board),
        LeaderboardType.GenericRoulette2Spins => FromEvent(rank, EventType.Custom, EventActivity.GenericRoulette2, daily: board),
        LeaderboardType.GenericRoulette3Spins => FromEvent(rank, EventType.Custom, EventActivity.GenericRoulette3, daily: board),
        LeaderboardType.GenericRoulette4Spins => FromEvent(rank, EventType.Custom, EventActivity.GenericRoulette4, daily: board),
        LeaderboardType.GenericValentineDay => FromEvent(rank, EventType.Custom, EventActivity.GenericValentineDay, daily: board),
        _ => null,
    };

    /// <summary>A beaten titan pays each place more.</summary>
    private static ArenaLeagueReward? GetForTitan(int rank)
    {
        // For a living titan, or when nothing is known of it, the configured reward is returned as
        // it is. For a dead one the goods and the bonus goods are joined in a new reward, so the
        // configuration isn't changed and the bonus can't pile up from call to call.
        ArenaLeagueReward? reward = TitanStateObserverTask.LeagueConfig?.GetSeasonReward(rank, out _);
        return reward is null || TitanStateObserverTask.TitanInfo is not { TitanDescription.IsDead: true }
            ? reward
            : new ArenaLeagueReward { items = ItemHelper.Process([.. reward.items, .. reward.bonusItems]), count = reward.count };
    }

    /// <param name="rank">Counted from 0.</param>
    /// <param name="type">With the activity, the way to the event.</param>
    /// <param name="activity">See the type.</param>
    /// <param name="second">Whether the event's second table pays the board.</param>
    /// <param name="daily">A board that an event with daily boards pays each day.</param>
    private static ArenaLeagueReward? FromEvent(
        int rank, EventType type, EventActivity activity, bool second = false, LeaderboardType? daily = null)
    {
        // Past events count too, so a board can still show its rewards after the event has ended.
        if (!GameplayEvents.IsLeaderboardActiveOrPast(type, activity, out GameplayEvent? live))
            return null;
        // This goes before the choice of the second table: with daily boards,
        // RouletteWheelCurrency is paid by its daily table although it also asks for the second. A
        // board missing from the list is looked up with the id -1.
        if (daily is not null && live.HasDailyLeaderboardList)
            return FromTable(live.DailyRatingsForEventList.Find(rating => rating.lbType == daily)?.lbId ?? -1, rank);

        return FromTable(second ? live.Leaderboard2RewardId : live.LeaderboardRewardId, rank);
    }

    /// <summary>
    /// An id without a table hands null brackets on to Find, as does a battle pass without a
    /// current season.
    /// </summary>
    private static ArenaLeagueReward? FromTable(int id, int rank) =>
        Find(GeneralData.Current.LeaderboardRewards.List.Find(table => table.Id == id)?.Rewards, rank);

    private static ArenaLeagueReward? Find(IEnumerable<ArenaLeagueReward>? brackets, int rank) =>
        ArenaLeagueReward.Find(brackets, rank, out _);
}
