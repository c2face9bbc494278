namespace Server;

/// <summary>The best score that each player has posted on each leaderboard.</summary>
public sealed class ScoreStore : Store
{
    public ScoreStore(ServerState state) : base(state)
    {
        Database.Migrate("scores", """
            CREATE TABLE scores (
                type INTEGER NOT NULL, board INTEGER NOT NULL, client_id INTEGER NOT NULL, score INTEGER NOT NULL, posted INTEGER NOT NULL,
                PRIMARY KEY (type, board, client_id));
            """);
        state.Posts.On<ScoreAddedMessage>(Add);
    }

    public void Post(int clientId, IEnumerable<LeaderboardScore> scores, int now) => Database.Transaction(() =>
        scores.Where(score => HasRoom(clientId, score)).Sum(score => Database.Execute(
            "INSERT INTO scores VALUES ($1, $2, $3, $4, $5) ON CONFLICT (type, board, client_id) DO UPDATE SET posted = $5, score = "
                + (IsAddedUp(score.Type) ? "min(score + $4, 0x7FFFFFFF)" : "max(score, $4)"),
            (int)score.Type, score.Identifier, clientId, Math.Max(score.Score, 0), now)));

    public List<Standing> Read(Board board) => Database.Query(
        "SELECT client_id, score FROM scores WHERE type = $1 AND board = $2",
        row => new Standing(row.GetInt32(0), row.GetInt32(1)), (int)board.Type, board.Identifier);

    /// <summary>What players have posted on all boards of a type.</summary>
    public List<(uint Board, Standing Standing)> ReadAll(LeaderboardType type) => Database.Query(
        "SELECT board, client_id, score FROM scores WHERE type = $1",
        row => ((uint)row.GetInt64(0), new Standing(row.GetInt32(1), row.GetInt32(2))), (int)type);

    /// <summary>Empties a board, for its next day or season.</summary>
    public void Clear(Board board) =>
        Database.Execute("DELETE FROM scores WHERE type = $1 AND board = $2", (int)board.Type, board.Identifier);

    private void Add(ScoreAddedMessage added)
    {
        if (IsAddedUp(added.Type))
            Post(added.SenderId, [new LeaderboardScore { Type = added.Type, Identifier = added.Identifier, Score = added.Score }],
                State.Now);
    }

    /// <summary>A first score on a board takes a row, and anybody can name millions of boards.</summary>
    private bool HasRoom(int clientId, LeaderboardScore score) => Database.Number(
            "SELECT 1 FROM scores WHERE type = $1 AND board = $2 AND client_id = $3", (int)score.Type, score.Identifier, clientId) > 0
        || State.Get<DailyBudget>().TryTake(clientId, DailyBudget.ROW);

    /// <summary>Of these the client posts each gain by itself, through the inbox.</summary>
    private static bool IsAddedUp(LeaderboardType type) =>
        type is LeaderboardType.ValentinesSent or LeaderboardType.ValentinesGot or LeaderboardType.ValentineBossDamage2022;
}
