namespace Server;

/// <summary>
/// Sorts the simulated players of a new server into clans, by power. A few stay without one, so that clans of real players find members.
/// </summary>
public sealed class ClanFounder : Store
{
    private const int SMALLEST = 6, BIGGEST_WITH_ROOM = 12, STAYS_ALONE = 5, FULL = 3;

    private static readonly int[] s_closed = [1, 7];

    private volatile bool m_isDone;

    public ClanFounder(ServerState state) : base(state) =>
        Database.Migrate("clan_founding", "CREATE TABLE clan_founding (time INTEGER NOT NULL)");

    /// <summary>Nobody has looked for a clan before it is.</summary>
    public bool IsDone => m_isDone = m_isDone || Database.Number("SELECT time FROM clan_founding") > 0;

    /// <summary>Waits for design tables and configuration. To be called before anybody looks for a clan.</summary>
    public void EnsureDone()
    {
        if (m_isDone)
            return;

        // Before the transaction, since both can take a while, and the first configuration needs the database.
        State.Options.Tables.Wait();
        int biggest = State.Content.General.Clans.MaxSize;
        Database.Transaction(() =>
        {
            if (!IsDone)
                Found(biggest);
            return m_isDone = true;
        });
    }

    private void Found(int biggest)
    {
        List<SimulatedPlayer> players =
        [
            .. State.Population.Simulated.Where(player => player.Level >= GameParamsStorage.Player.ClanPlayerLevel)
                .Where(player => new Dice(player.ClientId, STAYS_ALONE).Next(STAYS_ALONE) > 0).OrderBy(player => player.Power),
        ];
        List<(string Name, string Message)> words = ReadWords();
        for (int number = 0, first = 0; players.Count - first >= SMALLEST && number < words.Count; number++)
        {
            // The full one and the closed ones leave an open clan for the weak, the middling and the strong.
            int size = number == FULL ? biggest : SMALLEST + new Dice(number, SMALLEST).Next(BIGGEST_WITH_ROOM - SMALLEST + 1);
            List<SimulatedPlayer> members = [.. players.Skip(first).Take(size).OrderByDescending(player => player.Diligence)];
            State.Get<Clans>().Found(
                words[number].Name, words[number].Message, s_closed.Contains(number) ? ClanType.Closed : ClanType.Open,
                members.ConvertAll(player => player.ClientId), officers: 1 + size / SMALLEST);
            first += size;
        }

        Database.Execute("INSERT INTO clan_founding VALUES ($1)", State.Now);
    }

    private static List<(string Name, string Message)> ReadWords()
    {
        using var file = new StreamReader(typeof(ClanFounder).Assembly.GetManifestResourceStream("clans.txt")!);
        return
        [
            .. file.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Where(line => !line.StartsWith('#')).Select(line => line.Split('|', StringSplitOptions.TrimEntries))
                .Select(parts => (parts[0], parts[1])),
        ];
    }
}
