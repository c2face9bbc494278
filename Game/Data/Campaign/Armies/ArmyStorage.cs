/*
 * Keeps the army records that ArmyData.Get and Exist look up by id through Instance.
 */
namespace Game.Data;

/// <summary>The fixed armies.</summary>
[StoragePath("data/army_data")]
public sealed class ArmyStorage : StorageBase<ArmyData>
{
    public static ArmyStorage Instance => (ArmyStorage)GetInstance<ArmyStorage>()!;
    public override StorageType StorageType => StorageType.Army;
}
