namespace Game.Worlds;

/// <summary>A map object that stands for a space entity.</summary>
public abstract class SpaceEntityBase : Component
{
    public abstract int Id { get; }
    public SpaceEntityData? Data => SpaceEntityData.Get(Id);
}

/// <inheritdoc cref="SpaceEntityBase"/>
/// <typeparam name="SpecificDataType">The kind of its record.</typeparam>
public abstract class SpaceEntityBase<SpecificDataType> : SpaceEntityBase where SpecificDataType : SpaceEntitySpecificData
{
    [Serialize] protected int m_id = -1;
    [Serialize] protected int m_instanceId;

    public override int Id => m_id;

    /// <summary>Null when the record is of another kind.</summary>
    public SpecificDataType? SpecificData => Data?.SpecificData as SpecificDataType;
}
