/*
 * Routes module lookups to four separate tables. Get by id alone walks KnownTypes, turns each type
 * into its table and picks the first whose id range fits; the generic methods go straight to the
 * table of their type.
 */
namespace Game.Data;

/// <summary>Finds a module record in whichever of the four tables owns its id. It holds nothing itself.</summary>
public sealed class ModuleStorage
{
    public const int INVALID_ID = -1;

    /// <summary>
    /// Each type listed here needs a case in GetStorageByModuleType, or a search that gets as far
    /// as it throws.
    /// </summary>
    public static readonly IReadOnlyList<Type> KnownTypes =
        [typeof(AutoModuleData), typeof(ProtectionModuleData), typeof(ActiveModuleData), typeof(PassiveModuleData)];

    private ModuleStorage()
    {
    }

    public static ModuleStorage Instance { get; } = new();

    public ModuleData? Get(int id)
    {
        if (id == INVALID_ID)
            return null;

        for (int i = 0; i < KnownTypes.Count; i++)
        {
            IStorageBase storage = GetStorageByModuleType(KnownTypes[i]);
            // The first range that fits decides, even if the table has no such record, so ranges
            // must not overlap.
            if (id >= storage.MinId && id <= storage.MaxId)
                return (ModuleData?)storage.GetAsObject(id);
        }

        return null;
    }

    public bool Contains(int id) => Get(id) != null;

    public T? Get<T>(int id) where T : ModuleData => GetStorageByModuleType<T>().Get(id);

    public IReadOnlyList<T> GetModules<T>() where T : ModuleData => GetStorageByModuleType<T>().Items;

    public ModuleStorageBase<T> GetStorageByModuleType<T>() where T : ModuleData => (ModuleStorageBase<T>)GetStorageByModuleType(typeof(T));

    public IStorageBase GetStorageByModuleType(Type recordClass) =>
        recordClass == typeof(AutoModuleData) ? AutoModuleStorage.Instance
        : recordClass == typeof(ProtectionModuleData) ? ProtectionModuleStorage.Instance
        : recordClass == typeof(ActiveModuleData) ? ActiveModuleStorage.Instance
        : recordClass == typeof(PassiveModuleData) ? PassiveModuleStorage.Instance
        : throw new ArgumentException($"Case for {recordClass} not implemented");
}
