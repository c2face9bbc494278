namespace Game.Data;

/// <summary>The waves of an enemy that challenges and test battles fight.</summary>
public sealed class ArmyData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private List<ArmyInfo> m_armies = [];
    [Member(3)] private bool m_isMobs = true;
    [Member(4)] private string m_icon = "";
    [Member(5)] private bool m_forAutoTest;

    public int Id => m_id;
    public IReadOnlyList<ArmyInfo> Armies => m_armies;
    public bool IsMobs => m_isMobs;
    public bool ForAutoTest => m_forAutoTest;
    public string Name { get => TextStorage.Armies.Item(m_id).Name; set => TextStorage.Armies.Item(m_id).Name = value; }
    public string Desc => TextStorage.Armies.Item(m_id).Desc;

    /// <summary>Its own icon, or else that of its boss.</summary>
    public string Icon => string.IsNullOrEmpty(m_icon) ? GetBoss(out _, out _)?.Icon ?? "" : m_icon;

    public static ArmyData? Get(int id) => ArmyStorage.Instance.Get(id);

    public static bool Exist(int id) => ArmyStorage.Instance.Contains(id);

    /// <summary>The first boss of the last wave that has one; without a boss both indices are -1.</summary>
    public UnitDataBase? GetBoss(out int armyIndex, out int unitIndex) => FindBoss(m_armies, out armyIndex, out unitIndex);

    internal static UnitDataBase? FindBoss(List<ArmyInfo> waves, out int armyIndex, out int unitIndex)
    {
        for (armyIndex = waves.Count - 1; armyIndex >= 0; armyIndex--)
        {
            IReadOnlyList<UnitInfo> units = waves[armyIndex].Units;
            for (unitIndex = 0; unitIndex < units.Count; unitIndex++)
            {
                if (UnitDataBase.TryGet(units[unitIndex].Id, out UnitDataBase? unit) && unit.TagsEnum.Has(UnitTags.Type.Boss))
                    return unit;
            }
        }

        unitIndex = -1;
        return null;
    }
}
