namespace Server;

/// <summary>
/// What simulated players do to a titan: a little every day, at hours that follow from their ids. The moments that pay are left to real
/// players: the marks at a quarter, half and three quarters of the titan's health, and its end.
/// </summary>
public static class TitanSiege
{
    private const int A_DAY = 24 * 3600, DAYS = 13;

    /// <summary>What they take together over a season, if nothing holds them up.</summary>
    private const double SHARE_OF_ALL = 0.3;

    /// <summary>How much a simulated blow can take now.</summary>
    public static long GetReach(long remaining, long durability)
    {
        // Health is the lower half of the durability, and the marks count it alone.
        long health = durability / 2;
        long[] halts = [health / 4 * 3, health / 2, health / 4, durability / 10];
        long halt = halts.Where(mark => mark < remaining).DefaultIfEmpty(remaining).Max();
        return remaining <= durability / 10 ? 0 : Math.Max(remaining - halt - 1, 0);
    }

    /// <summary>The blows since the last time, in their order.</summary>
    public static IEnumerable<(int ClientId, long Damage)> BlowsBetween(TitanStore.Division division, List<int> members, int until)
    {
        int since = division.SimulatedUntil;
        double share = division.Durability * SHARE_OF_ALL / DAYS / Math.Max(members.Count, 1);
        return from day in Enumerable.Range(since / A_DAY, Math.Max(until / A_DAY - since / A_DAY + 1, 0))
               from clientId in members
               let dice = new Dice(clientId, division.Season, day)
               let blow = Draw(dice)
               let time = day * A_DAY + blow.Second
               where since < time && time <= until
               orderby time
               select (clientId, (long)(share * blow.Strength));

        static (int Second, double Strength) Draw(Dice dice) => (dice.Next(A_DAY), 0.5 + dice.Share());
    }
}
