namespace Game.Data;

/// <summary>A list of ids in one text, such as "101;102".</summary>
internal static class IdList
{
    /// <summary>Leaves out what is no number.</summary>
    public static IEnumerable<int> Parse(string? ids)
    {
        foreach (string part in ids?.Split(';') ?? [])
            if (int.TryParse(part, out int id))
                yield return id;
    }
}
