namespace Server;

// What happens on the ladder while nobody is asking.
public sealed partial class GrandArenaStore
{
    private const int HOUR = 3600, DAY = 24 * HOUR;
    private const int MOST_ATTACKS_A_DAY = 3, LEAD_OF_A_CHALLENGER = 10;

    /// <summary>How much a stronger fleet wins more often: three of four battles against one that has 93 percent of its power.</summary>
    private const double STEEPNESS = 16;

    /// <summary>Midnights whose places could not be paid. The next one tries them again.</summary>
    private List<int> m_unclosed = [];

    /// <summary>The time up to which everything has happened.</summary>
    public int SettledUntil => Database.Number("SELECT until FROM grand_arena_clock");

    /// <summary>Lets everything happen that has become due, in order, however long the server was off.</summary>
    public void Settle()
    {
        // Before the transaction, since both can take a while.
        GetSeason(State.Now);
        State.Options.Tables.Wait();
        Database.Transaction(() =>
        {
            int now = State.Now, last = SettledUntil;

            // A new server owes nobody anything.
            last = last == 0 ? now : last;

            // Of the seasons that began and ended without anybody, only the latest leaves a trace.
            int recent = GetSeason(now).Start - 7 * DAY;
            while (last < now)
            {
                int next = Math.Min(GetMidnight(last), now);
                AttackBetween(last, next);
                if (next % DAY == 0)
                    m_unclosed = State.DoEach([.. m_unclosed, next], CloseDay);
                last = GetSeason(next).Start == next ? Math.Max(next, recent) : next;
            }

            return Database.Execute("UPDATE grand_arena_clock SET until = $1", now);
        });
    }

    /// <summary>
    /// Pays the day that ends, and the clans when the season does. Then nobody real stays first: nobody would be left for him to fight.
    /// </summary>
    private void CloseDay(int midnight)
    {
        int season = GetSeason(midnight - 1).Number;
        uint closing = (uint)midnight - 1;

        // Whoever has fought is paid, also one without points: for that he needs a score.
        List<Standing> lines = ReadLadder(closing).ConvertAll(line => line with { Score = line.Score + 1 });
        State.Boards.PayRanking(
            new Board(LeaderboardType.GrandArena, closing), season, Config.rewards,
            (bracket, rank) => new GrandArenaRewardMessage(bracket.items, rank, isClan: false), midnight, HasFought, lines);
        if (GetSeason(midnight).Number == season)
        {
            Overtake(midnight, season);
            return;
        }

        State.Boards.PayRanking(
            new Board(LeaderboardType.GrandArenaClans, closing), season, Config.ClanRewards,
            (bracket, rank) => new GrandArenaRewardMessage(bracket.items, rank, isClan: true), midnight,
            clansOf: client => FindPlayer(client, season)?.Clans ?? []);
        foreach (int clientId in State.Accounts.All())
        {
            if (State.Population.FindReal(clientId) is { Level: >= LOWEST_LEVEL } player && FindPlayer(clientId, season + 1) == null)
                Join(clientId, season + 1, player.Power);
        }

        bool HasFought(int client) => FindPlayer(client, season)?.HasFought == true;
    }

    private void Overtake(int time, int season)
    {
        List<Standing> ladder = ReadLadder((uint)time);
        Standing challenger = ladder.Find(line => Population.IsSimulated(line.Id));
        if (challenger.Id == 0 || challenger.Id == ladder[0].Id)
            return;

        int lead = 1 + new Dice(challenger.Id, time).Next(LEAD_OF_A_CHALLENGER);
        Change(challenger.Id, season, (int)(ladder[0].Score - challenger.Score) + lead);
    }

    /// <summary>The attacks on real players between two moments of a day, in order.</summary>
    private void AttackBetween(int after, int until)
    {
        int day = after / DAY, season = GetSeason(after).Number;
        List<int> defenders = Database.Query(
            "SELECT client FROM grand_arena_players WHERE season = $1 AND client < $2", row => row.GetInt32(0),
            season, Population.FIRST_ID);
        IEnumerable<(int Time, int Defender)> attacks =
            from defender in defenders
            from number in Enumerable.Range(0, 1 + new Dice(defender, day).Next(MOST_ATTACKS_A_DAY))
            let time = day * DAY + new Dice(defender, day, number).Next(DAY)
            where after < time && time <= until
            orderby time
            select (time, defender);
        foreach ((int time, int defender) in attacks.ToList())
            Attack(defender, time);
    }

    private void Attack(int defender, int time)
    {
        List<Standing> ladder = ReadLadder((uint)time);
        int place = ladder.FindIndex(line => line.Id == defender);
        List<Standing> neighbours =
            [.. ladder.Skip(Math.Max(place - REACH, 0)).Take(2 * REACH).Where(line => Population.IsSimulated(line.Id))];
        if (place < 0 || neighbours.Count == 0 || State.Population.FindReal(defender) is not { } player)
            return;

        var dice = new Dice(defender, time);
        int attacker = dice.Pick(neighbours).Id;
        int battles = Config.GetData(place).GetNumberOfDecks(), victories = 0;
        PlayerInfo other = State.Population.Find(attacker)!.Info, own = player.Info;
        for (int i = 0; i < battles; i++)
            victories += dice.Share() < GetChance(PowerOf(other, i), PowerOf(own, i)) ? 1 : 0;

        GrandArenaState.ResultType result = 2 * victories > battles ? GrandArenaState.ResultType.Victory
            : 2 * victories < battles ? GrandArenaState.ResultType.Defeat
            : GrandArenaState.ResultType.Draw;
        (int gain, int loss) = result switch
        {
            GrandArenaState.ResultType.Victory => (GetGain(ladder.FindIndex(line => line.Id == attacker), place), -LOSS),
            GrandArenaState.ResultType.Defeat => (-LOSS, GAIN_OF_DEFENCE),
            _ => (0, 0),
        };
        Change(attacker, GetSeason(time).Number, gain);
        Defend(defender, attacker, time, loss, result);
    }

    private static float PowerOf(PlayerInfo player, int fleet) =>
        player.Decks?.ElementAtOrDefault(fleet) is { } deck ? HeroPower.GetPower(deck) : 0;

    /// <summary>How often the first of two fleets wins.</summary>
    private static double GetChance(float power, float other) =>
        power <= 0 ? 0 : other <= 0 ? 1 : 1 / (1 + Math.Pow(other / power, STEEPNESS));
}
