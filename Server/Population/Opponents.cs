namespace Server;

/// <summary>
/// Whom each player meets next where he fights one fleet after another. The last ones and the number of all are kept, so that neither the
/// same faces return at once nor the same row of them after the game was closed.
/// </summary>
public sealed class Opponents : Store
{
    private const int REMEMBERED = 3, A_DAY = 24 * 3600;

    public Opponents(ServerState state) : base(state) => Database.Migrate("crusade_opponents",
        "CREATE TABLE crusade_opponents (client INTEGER PRIMARY KEY, met TEXT NOT NULL)",
        """
        ALTER TABLE crusade_opponents RENAME TO opponents;
        ALTER TABLE opponents ADD COLUMN number INTEGER NOT NULL DEFAULT 0;
        """);

    /// <summary>
    /// None of the last three. Where nobody else's fleet lies in the window of power, it is the one with the nearest. They follow from the
    /// player, his day and how many he has met, so a game that is played again for a measurement meets the same ones.
    /// </summary>
    public KnownPlayer Next(int clientId, int minPower, int maxPower)
    {
        (List<int> met, int number) = Database
            .Query("SELECT met, number FROM opponents WHERE client = $1", row => (IdList.Read(row.GetString(0)), row.GetInt32(1)), clientId)
            .FirstOrDefault(([], 0));
        int seed = new Dice(clientId, State.Now / A_DAY, number).Next(int.MaxValue);
        KnownPlayer next = State.Population.Near(minPower, maxPower, count: 1, [clientId, .. met], seed)[0];
        Database.Execute("INSERT OR REPLACE INTO opponents VALUES ($1, $2, $3)",
            clientId, IdList.Write(met.Append(next.ClientId).TakeLast(REMEMBERED)), number + 1);
        return next;
    }
}
