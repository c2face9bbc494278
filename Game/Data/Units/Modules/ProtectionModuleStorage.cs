/*
 * Keeps the protection module records together with one constants object, which static code
 * reaches through Instance, as ProtectionModuleData does for its maximum rank and UnitDataBase
 * does to find its reference module.
 */
namespace Game.Data;

/// <summary>The protection modules.</summary>
[StoragePath("data/modules/protection_module_data")]
public sealed class ProtectionModuleStorage : ModuleStorageBase<ProtectionModuleData>
{
    [Member(1)] private Constants m_constants = new();

    public static ProtectionModuleStorage Instance => (ProtectionModuleStorage)GetInstance<ProtectionModuleStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Modules_Protection;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Highest rank and level prices of protection modules.</summary>
    public sealed class Constants : ConstantsBase;
}
