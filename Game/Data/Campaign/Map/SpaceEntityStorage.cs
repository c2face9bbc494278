namespace Game.Data;

/// <summary>The pirates, transports and encounters of the star map.</summary>
[StoragePath("data/space_entity_data")]
public sealed class SpaceEntityStorage : StorageBase<SpaceEntityData>
{
    [Member(1)] private Constants m_constants = new();

    public static SpaceEntityStorage Instance => (SpaceEntityStorage)GetInstance<SpaceEntityStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.SpaceEntities;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Space entities share nothing.</summary>
    public sealed class Constants : IStorageConstants;
}
