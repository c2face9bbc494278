/*
 * Holds the passive modules with their own rank limit and level prices. ModuleStorageBase chooses
 * the id offset 40000 by this type, so renumbering or adding a table means changing the switch
 * there.
 */
namespace Game.Data;

/// <summary>The passive modules.</summary>
[StoragePath("data/modules/passive_module_data")]
public sealed class PassiveModuleStorage : ModuleStorageBase<PassiveModuleData>
{
    [Member(1)] private Constants m_constants = new();

    public static PassiveModuleStorage Instance => (PassiveModuleStorage)GetInstance<PassiveModuleStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Modules_Passive;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Highest rank and level prices of passive modules.</summary>
    public sealed class Constants : ConstantsBase;
}
