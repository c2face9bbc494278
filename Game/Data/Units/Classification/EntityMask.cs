namespace Game.Data;

/// <summary>What role and tier filters share: bit i of a mask selects entry i of a container, a negative mask anything.</summary>
internal static class EntityMask
{
    private const int BITS = 31;

    public static List<T> Select<T>(int mask, EntityContainer<T> container, List<T> into) where T : Entity
    {
        into.Clear();
        for (int i = 0; mask >> i > 0; i++)
        {
            if (HasBit(mask, i) && container.GetByIndex(i) is { } entity)
                into.Add(entity);
        }

        return into;
    }

    /// <summary>A unit that is not classified passes every mask.</summary>
    public static bool Admits<T>(int mask, EntityContainer<T> container, T? entity) where T : Entity =>
        entity == null || HasBit(mask, container.GetIndexById(entity.Id));

    /// <summary>Only ships are judged: empty cells stay, because area abilities aim at them too.</summary>
    public static List<Cell> Filter(IReadOnlyList<Cell> targets, Func<UnitDataBase, bool> matches)
    {
        var kept = new List<Cell>(targets.Count);
        foreach (Cell cell in targets)
        {
            if (cell?.Unit?.Data is not { } data || matches(data))
                kept.Add(cell!);
        }

        return kept;
    }

    private static bool HasBit(int mask, int index) => index is >= 0 and < BITS && (mask >> index & 1) != 0;
}
