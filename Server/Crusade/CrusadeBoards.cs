namespace Server;

/// <summary>
/// The boards of an event crusade: of all players, of the members of a clan, and of the clans, which have the sum of their members' stages.
/// Simulated players fight on every day of the event.
/// </summary>
public sealed class CrusadeBoards : Store
{
    private const int FEWEST_STAGES = 4, MOST_STAGES = 12, A_DAY = 86400;

    public CrusadeBoards(ServerState state) : base(state)
    {
        state.Boards.Supply(LeaderboardType.EventCrusadeGlobal, eventId =>
            Players((int)eventId).Concat(state.Scores.Read(new Board(LeaderboardType.EventCrusadeGlobal, eventId))));
        state.Boards.Supply(LeaderboardType.EventCrusadeCurrentClans, board => Members(LeaderboardType.EventCrusadeCurrentClans, board)
            .Where(line => line.Clan.ClanId == LeaderboardScore.IdentifierToEventIdClanId(board).ClanId)
            .Select(line => line.Standing));
        state.Boards.Supply(LeaderboardType.EventCrusadeClans, board => Members(LeaderboardType.EventCrusadeClans, board)
            .GroupBy(line => line.Clan.ClanId, (clan, lines) =>
            {
                (ClanDescriptionBase Clan, Standing Standing)[] members = [.. lines];
                return new Standing(clan, members.Sum(line => line.Standing.Score), Name: members[0].Clan.Name);
            }));
    }

    /// <summary>Scores for a clan are taken from its members only.</summary>
    public bool MayPost(int clientId, LeaderboardScore score) =>
        score.Type is not (LeaderboardType.EventCrusadeCurrentClans or LeaderboardType.EventCrusadeClans)
        || State.Population.ClanOf(clientId)?.ClanId == LeaderboardScore.IdentifierToEventIdClanId(score.Identifier).ClanId;

    /// <summary>The stages that the simulated players have won in an event so far.</summary>
    private IEnumerable<Standing> Players(int eventId)
    {
        if (State.Content.Calendar.GetCourse(LeaderboardType.EventCrusadeGlobal, eventId, State.Now) is not { } course)
            return [];

        int until = Math.Min(State.Now, course.End);
        var board = new Board(LeaderboardType.EventCrusadeGlobal, (uint)eventId);
        return from player in State.Population.Simulated
               where player.Level >= board.LowestLevel
               let stages = Enumerable.Range(0, Math.Max((until - course.Start + A_DAY - 1) / A_DAY, 0)).Sum(day => StagesOf(player, day))
               where stages > 0
               select new Standing(player.ClientId, stages);

        int StagesOf(SimulatedPlayer player, int day)
        {
            int morning = course.Start + day * A_DAY;
            int stages = FEWEST_STAGES + new Dice(player.ClientId, eventId, day).Next(MOST_STAGES - FEWEST_STAGES + 1);
            if (until >= morning + A_DAY)
                return stages;

            // Today's grow with the time that he has played.
            return stages * player.PlayedBetween(morning, until) / Math.Max(player.PlayedBetween(morning, morning + A_DAY), 1);
        }
    }

    /// <summary>The lines of everybody who is in a clan, for the event that a board of clans belongs to.</summary>
    private IEnumerable<(ClanDescriptionBase Clan, Standing Standing)> Members(LeaderboardType type, uint board)
    {
        // Of the event, the identifier has only the lower digits.
        int low = LeaderboardScore.IdentifierToEventIdClanId(board).EventId;
        return FindEvent(low).SelectMany(Players).Concat(State.Scores.ReadAll(type)
                .Where(post => LeaderboardScore.IdentifierToEventIdClanId(post.Board) is var (live, clan)
                    && live == low && State.Population.ClanOf(post.Standing.Id)?.ClanId == clan)
                .Select(post => post.Standing))
            .Select(line => (Clan: State.Population.ClanOf(line.Id), Standing: line))
            .Where(line => line.Clan != null)!;
    }

    private IEnumerable<int> FindEvent(int lowDigits) => State.Content.Calendar.Events
        .Where(entry => entry.CrusadeConfig >= 0)
        .SelectMany(entry => new[] { entry.GetCurrent(State.Now), entry.Get(entry.GetCurrent(State.Now).Number - 1) }.Select(entry.GetId))
        .Where(id => LeaderboardScore.IdentifierToEventIdClanId(LeaderboardScore.IdentifierFromEventIdClanId(id, 0)).EventId == lowDigits)
        .Take(1);
}
