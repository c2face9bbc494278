/*
 * Holds the loot records of the star map in one table, reached through a single instance. Its
 * constants object is empty and only satisfies what the storage base asks for.
 */
namespace Game.Data;

/// <summary>The pick-ups of the star map.</summary>
[StoragePath("data/loot_data")]
public sealed class LootStorage : StorageBase<LootData>
{
    [Member(1)] private Constants m_constants = new();

    public static LootStorage Instance => (LootStorage)GetInstance<LootStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Loot;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Pick-ups share nothing.</summary>
    public sealed class Constants : IStorageConstants;
}
