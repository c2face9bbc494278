namespace Game.Core;

/// <summary>Keeps a table that failed to load from being taken as proof that a player's things no longer exist.</summary>
internal static class DesignTables
{
    public static bool CanJudge(IStorageBase? table, string things)
    {
        if (table is { Count: > 0 })
            return true;

        KzLog.Error($"The table of {things} is missing or empty; the player's {things} are left as they are");
        return false;
    }

    /// <summary>The loader has already named each table that it could not read.</summary>
    public static bool ArePresent(params Asset?[] tables)
    {
        if (Array.TrueForAll(tables, table => table != null))
            return true;

        KzLog.Error("Design tables are missing; the player record is left as it is");
        return false;
    }
}
