namespace Server;

/// <summary>Whom each player has met last, so that the same faces don't return at once, nor after the game was closed.</summary>
public sealed class CrusadeOpponents : Store
{
    private const int REMEMBERED = 3;

    public CrusadeOpponents(ServerState state) : base(state) =>
        Database.Migrate("crusade_opponents", "CREATE TABLE crusade_opponents (client INTEGER PRIMARY KEY, met TEXT NOT NULL)");

    /// <summary>The last three.</summary>
    public List<int> LastOf(int clientId) => Database
        .Query("SELECT met FROM crusade_opponents WHERE client = $1", row => IdList.Read(row.GetString(0)), clientId)
        .FirstOrDefault() ?? [];

    public void Remember(int clientId, int opponent) => Database.Execute(
        "INSERT OR REPLACE INTO crusade_opponents VALUES ($1, $2)",
        clientId, IdList.Write(LastOf(clientId).Append(opponent).TakeLast(REMEMBERED)));
}
