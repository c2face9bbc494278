namespace Server;

/// <summary>The latest score of each player on each leaderboard.</summary>
public sealed class ScoreStore : Store
{
    public ScoreStore(ServerState state) : base(state) => Database.Migrate("scores", """
        CREATE TABLE scores (
            type INTEGER NOT NULL, board INTEGER NOT NULL, client_id INTEGER NOT NULL, score INTEGER NOT NULL, posted INTEGER NOT NULL,
            PRIMARY KEY (type, board, client_id));
        """);

    public void Post(int clientId, IEnumerable<LeaderboardScore> scores, int now) => Database.Transaction(() => scores.Sum(score =>
        Database.Execute("INSERT OR REPLACE INTO scores VALUES ($1, $2, $3, $4, $5)", (int)score.Type, score.Identifier, clientId, score.Score, now)));

    /// <summary>The score, and how many are higher; both as for a score of 0 when the player has none.</summary>
    public (int Score, int Rank) StandingOf(int clientId, LeaderboardType type, uint board)
    {
        int score = Database.Number("SELECT score FROM scores WHERE type = $1 AND board = $2 AND client_id = $3", (int)type, board, clientId);
        return (score, Database.Number("SELECT count(*) FROM scores WHERE type = $1 AND board = $2 AND score > $3", (int)type, board, score));
    }
}
