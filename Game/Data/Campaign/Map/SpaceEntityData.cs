namespace Game.Data;

/// <summary>Something that appears on the star map. What it is stands in its specific record.</summary>
public sealed class SpaceEntityData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private SpaceEntitySpecificData? m_specificData;

    public int Id => m_id;
    public SpaceEntitySpecificData? SpecificData => m_specificData;
    public string Name => TextStorage.SpaceEntities.Item(m_id).Name;

    public static SpaceEntityData? Get(int id) => SpaceEntityStorage.Instance.Get(id);

    public static bool Exist(int id) => SpaceEntityStorage.Instance.Contains(id);

    public void SetSpecificData<T>() where T : SpaceEntitySpecificData, new() => m_specificData = new T();
}

/// <summary>The kind of a space entity. <see cref="EncounterData"/> has no type id and lives in the table only.</summary>
[As(1, typeof(PirateData)), As(2, typeof(TransportData)), As(3, typeof(PirateBossData))]
public class SpaceEntitySpecificData;
