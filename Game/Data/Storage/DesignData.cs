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

    /// <summary>The tables of records that are in force.</summary>
    public static IEnumerable<IStorageBase> All => TypesByPath.Values.Select(InstanceOf).OfType<IStorageBase>();

    public static IStorageBase? Get(StorageType type) => All.FirstOrDefault(table => table.StorageType == type);

    /// <summary>Puts every packed design asset in force that is not loaded yet, or has been destroyed since.</summary>
    public static void LoadAll()
    {
        foreach (string path in TypesByPath.Keys)
            DataLoader.LoadAsset(BundleType.GameData, path + ".asset");
    }

    internal static void Changed() => Interlocked.Increment(ref s_revision);

    private static object? InstanceOf(Type storage) => storage
        .GetMethod(nameof(StorageBase<>.GetInstance), BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)
        ?.MakeGenericMethod(storage).Invoke(null, null);

    private static SortedDictionary<string, Type> FindTypes()
    {
        var types = new SortedDictionary<string, Type>(StringComparer.OrdinalIgnoreCase);
        foreach (Type type in typeof(DesignData).Assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Asset)) && type.GetCustomAttribute<StoragePathAttribute>() is { } mark)
                types.Add(mark.Path, type);
        }
        return types;
    }
}
