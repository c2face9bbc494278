/*
 * Holds the auto modules with their own rank limit and level prices. ModuleStorageBase chooses the
 * id offset 10000 by this type, and AutoModuleData.GetMaxRank reads its limit through Const.
 */
namespace Game.Data;

/// <summary>The auto modules.</summary>
[StoragePath("data/modules/auto_module_data")]
public sealed class AutoModuleStorage : ModuleStorageBase<AutoModuleData>
{
    [Member(1)] private Constants m_constants = new();

    public static AutoModuleStorage Instance => (AutoModuleStorage)GetInstance<AutoModuleStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Modules_Auto;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Highest rank and level prices of auto modules.</summary>
    public sealed class Constants : ConstantsBase;
}
