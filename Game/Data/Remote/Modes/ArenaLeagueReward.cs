namespace Game.Data;

/// <summary>A bracket of <see cref="count"/> places, and what each of them is paid at the end of a season.</summary>
public sealed class ArenaLeagueReward
{
    [Member(1), Key("items")] public List<SecureItemPack> items = [];
    [Member(2), Key("cnt")] public int count;

    /// <summary>Each mode decides when these count.</summary>
    [Member(3), Key("bItems")] public List<SecureItemPack> bonusItems = [];

    /// <summary>The bracket that holds a place, and its first place; both count from 0. Past the last bracket there is no reward.</summary>
    public static ArenaLeagueReward? Find(IEnumerable<ArenaLeagueReward>? brackets, int rank, out int bracketStart)
    {
        bracketStart = 0;
        foreach (ArenaLeagueReward bracket in brackets ?? [])
        {
            if (rank < bracketStart + bracket.count)
                return bracket;

            bracketStart += bracket.count;
        }

        return null;
    }

    public ArenaLeagueReward Clone() => new()
    {
        items = items.ConvertAll(pack => pack.Clone()),
        count = count,
        bonusItems = bonusItems.ConvertAll(pack => pack.Clone()),
    };
}
