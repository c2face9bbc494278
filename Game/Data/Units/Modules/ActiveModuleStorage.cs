/*
 * Holds the active modules with their own rank limit and level prices. ModuleStorageBase chooses
 * the id offset 30000 by this type, and ModuleStorage comes here for ids in this table's range.
 */
namespace Game.Data;

/// <summary>The active modules.</summary>
[StoragePath("data/modules/active_module_data")]
public sealed class ActiveModuleStorage : ModuleStorageBase<ActiveModuleData>
{
    [Member(1)] private Constants m_constants = new();

    public static ActiveModuleStorage Instance => (ActiveModuleStorage)GetInstance<ActiveModuleStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Modules_Active;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Highest rank and level prices of active modules.</summary>
    public sealed class Constants : ConstantsBase;
}
