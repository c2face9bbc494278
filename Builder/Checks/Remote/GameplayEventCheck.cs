/*
 * Takes the live events one by one: sets up their parameters, then tests the id, the raw JSON, the
 * ratings and each id that points to other general data. The local Require reports a missing
 * target for the current event. After the loop, the reward tables of the clans and of the clan war
 * are tested once, by a stricter rule. Between ratings and boards the test goes both ways: a
 * rating needs a board that opens, and certain boards need a rating.
 */
using System.Text;
using System.Text.Json;

namespace Builder;

/// <summary>The parameters of live events can be read, name only what exists, and put scores on boards that players can open.</summary>
public sealed class GameplayEventCheck : IContentCheck
{
    /// <summary>Boards that get no score but that of an event's ratings. The modes post to the others.</summary>
    private static readonly LeaderboardType[] s_rated = [LeaderboardType.SpringEventCurrency032022, LeaderboardType.Xmas2021BossDamage];

    public void Run(ContentBuild build)
    {
        GeneralData general = GeneralData.Current;
        HashSet<int> ids = [];
        foreach (GameplayEvent live in general.GameplayEventsData.AllEventsList)
        {
            // Must precede the tests below, which read activities, ratings and ids from the event.
            live.SetupParameters();
            // Add comes first, so an id out of range is remembered too, and a second use of it is
            // still one report.
            if (!ids.Add(live.ServerId) || live.ServerId is < 1 or > 99)
                build.Error(live, $"an event's id is its own and lies between 1 and 99, not {live.ServerId}");
            CheckText(build, live);
            CheckRatings(build, live);

            Require(live.LeaderboardRewardId, HasTable, "reward table");
            Require(live.Leaderboard2RewardId, HasTable, "reward table");
            live.DailyRatingsForEventList.ForEach(rating => Require(rating.lbId, HasTable, "reward table"));
            // Unlike the wheels and adventures below, an empty list of bosses doesn't let an id
            // pass.
            Require(live.ImmortalBossConfigId, id => general.ImmortalBossData.Configs.Exists(boss => boss.Id == id), "event boss");
            Require(live.RouletteId, id => IsOneOf(general.RouletteConfigsStorage.RouletteConfigs, wheel => wheel.Id == id), "wheel");
            Require(live.SpaceAdventureId, id => IsOneOf(general.SpaceAdventureConfigs, config => config.Id == id), "space adventure");
            // Only an event that has data of this type names an invasion to look up.
            if (live.GetData(EventActivity.Invasion) is InvasionEvent invasion)
                Require(invasion.ConfigId, id => general.Invasion.GetConfig(id) != null, "invasion");
            // An event without such data gives null, which doesn't match the pattern and passes.
            if (live.GetData(EventActivity.Any) is { IsValid: false })
                build.Error(live, $"event {live.ServerId} has no effect: a percentage is out of range, or an item doesn't exist");

            void Require(int id, Func<int, bool> exists, string what)
            {
                // An id below 0 means that the event uses nothing of the kind; 0 is looked up.
                if (id >= 0 && !exists(id))
                    build.Error(live, $"event {live.ServerId} names {what} {id}, which doesn't exist");
            }
        }

        // These two ids have no value for none: a negative one is looked up too, and reported if
        // no table has it.
        RequireTable(general.Clans, general.Clans.LeaderboardId);
        RequireTable(general.ClanWar, general.ClanWar.LeaderboardRewardId);

        void RequireTable(object record, int id)
        {
            if (!HasTable(id))
                build.Error(record, $"there is no reward table {id}");
        }
    }

    /// <summary>Where nothing is configured, the game's own defaults stand in.</summary>
    private static bool IsOneOf<T>(List<T> configured, Predicate<T> isMeant) => configured.Count == 0 || configured.Exists(isMeant);

    private static bool HasTable(int id) => GeneralData.Current.LeaderboardRewards.Get(id) != null;

    /// <summary>A number or a flag without quotation marks would hide everything behind it.</summary>
    private static void CheckText(ContentBuild build, GameplayEvent live)
    {
        // Broken JSON becomes a report instead of ending the build's checks, and the activities
        // are still tried afterwards.
        try
        {
            using var json = JsonDocument.Parse(live.JsonData);
            if (FindBare(json.RootElement) is { } bare)
                build.Error(live, $"the parameter value {bare} of event {live.ServerId} needs quotation marks");
        }
        catch (JsonException error)
        {
            build.Error(live, $"the parameters of event {live.ServerId} can't be read: {error.Message}");
        }

        // Without a list of activities there is nothing to compare. Names must match in case, too:
        // "cyberpunk" is not Cyberpunk.
        if (JsonUs.TryGet(new StringBuilder(), live.JsonData, "activities", out List<string>? names))
        {
            foreach (string name in names.Where(name => !Enum.TryParse(name, out EventActivity _)))
                build.Error(live, $"there is no activity \"{name}\"{ContentReport.Suggest(name, Enum.GetNames<EventActivity>())}");
        }
    }

    /// <summary>
    /// Searches depth first and returns the first bare value as it is written:
    /// {"a":"1","b":[2,"3"]} gives 2. Numbers, true, false and null are all bare; empty objects and
    /// arrays give null, so they pass.
    /// </summary>
    private static string? FindBare(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.String => null,
        JsonValueKind.Object => json.EnumerateObject().Select(member => FindBare(member.Value)).FirstOrDefault(bare => bare != null),
        JsonValueKind.Array => json.EnumerateArray().Select(FindBare).FirstOrDefault(bare => bare != null),
        _ => json.GetRawText(),
    };

    private static void CheckRatings(ContentBuild build, GameplayEvent live)
    {
        // Daily and global ratings follow the same rule: the board must fit the event, and the
        // event must show a leaderboard. The second is only tested once the first holds.
        foreach (RatingValueTrackerSettings rating in live.DailyRatingList.Concat<RatingValueTrackerSettings>(live.GlobalRatingList))
        {
            if (!EventBoard.All.Any(board => board.Board == rating.lbType && board.Fits(live)))
                build.Error(live, $"event {live.ServerId} counts for the board {rating.lbType}, which its type and activities don't open");
            else if (!live.HasLeaderboard)
                build.Error(live, $"event {live.ServerId} counts for the board {rating.lbType}, which stays hidden without \"lb_reward\"");
        }

        // The other way round: these boards fill only from ratings, so an event that opens one and
        // shows a leaderboard must count for it. Only a global rating meets this; a daily one for
        // the same board doesn't.
        foreach (EventBoard paid in EventBoard.All.Where(board => s_rated.Contains(board.Board) && board.Fits(live)))
        {
            if (live.HasLeaderboard && !live.GlobalRatingList.Exists(rating => rating.lbType == paid.Board))
                build.Error(live, $"event {live.ServerId} pays for places on the board {paid.Board}, but counts nothing for it");
        }
    }
}
