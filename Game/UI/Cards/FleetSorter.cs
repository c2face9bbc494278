namespace Game.UI;

public enum SortMode { PowerDescending = 0, PowerAscending = 1, Alphabetical = 2, AlphabeticalDescending = 3 }

/// <summary>The button of one order of ships.</summary>
public sealed class FleetSorter : FleetFilterObject
{
    /// <summary>The first of each pair is stable and the second its mirror image, so ties turn round with the rest.</summary>
    public static readonly IReadOnlyDictionary<SortMode, Func<IEnumerable<HeroInstance>,
        IEnumerable<HeroInstance>>> ShipsComparerBySortMode =
        new Dictionary<SortMode, Func<IEnumerable<HeroInstance>, IEnumerable<HeroInstance>>>
        {
            [SortMode.PowerDescending] = ByPower,
            [SortMode.PowerAscending] = ships => ByPower(ships).Reverse(),
            [SortMode.Alphabetical] = ByName,
            [SortMode.AlphabeticalDescending] = ships => ByName(ships).Reverse(),
        };

    [Serialize] private SortMode m_sortMode;

    public SortMode SortMode => m_sortMode;

    public static IEnumerable<HeroInstance> ByPower(IEnumerable<HeroInstance> ships) => ships.OrderByDescending(ship => ship.Power);

    private static IEnumerable<HeroInstance> ByName(IEnumerable<HeroInstance> ships) =>
        ships.OrderBy(ship => ship.Name, StringComparer.CurrentCulture);
}
