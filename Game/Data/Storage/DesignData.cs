using System.Reflection;

namespace Game.Data;

/// <summary>All design assets of the game-data bundle, found by their <see cref="StoragePathAttribute"/>.</summary>
public static class DesignData
{
    private static int s_revision;

    /// <summary>Grows whenever other design data comes into force, so that what was computed from the old can be dropped.</summary>
    public static int Revision => s_revision;

    /// <summary>Asset path without extension to the class stored there, ordered by path.</summary>
    public static IReadOnlyDictionary<string, Type> TypesByPath { get; } = FindTypes();

    /// <summary>The packed tables of records.</summary>
    public static IEnumerable<IStorageBase> All => LoadAll().OfType<IStorageBase>();

    public static IStorageBase? Get(StorageType type) => All.FirstOrDefault(table => table.StorageType == type);

    /// <summary>Loads every design asset that is not loaded yet.</summary>
    public static IReadOnlyList<Asset> LoadAll() =>
        [.. TypesByPath.Keys.Select(path => DataLoader.LoadAsset(BundleType.GameData, path + ".asset")).OfType<Asset>()];

    internal static void Changed() => Interlocked.Increment(ref s_revision);

    private static SortedDictionary<string, Type> FindTypes()
    {
        var types = new SortedDictionary<string, Type>(StringComparer.OrdinalIgnoreCase);
        foreach (var type in typeof(DesignData).Assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Asset)) && type.GetCustomAttribute<StoragePathAttribute>() is { } mark)
                types.Add(mark.Path, type);
        }
        return types;
    }
}
