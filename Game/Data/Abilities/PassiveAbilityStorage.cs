/*
 * Keeps the passive ability records behind one shared instance, through which
 * PassiveAbilityData.Get and Exist find them by id.
 */
namespace Game.Data;

/// <summary>The passive abilities.</summary>
[StoragePath("data/passive_ability_data")]
public sealed class PassiveAbilityStorage : StorageBase<PassiveAbilityData>
{
    public static PassiveAbilityStorage Instance => (PassiveAbilityStorage)GetInstance<PassiveAbilityStorage>()!;
    public override StorageType StorageType => StorageType.PassiveAbilities;
}
