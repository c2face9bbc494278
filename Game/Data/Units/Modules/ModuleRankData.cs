namespace Game.Data;

/// <summary>One rank of a module: the equipment for each of its slots.</summary>
public sealed class ModuleRankData
{
    [Member(1)] private int m_number = 1;
    [Member(2)] private int[]? m_items = [-1, -1, -1];

    public ModuleRankData()
    {
    }

    public ModuleRankData(int number) => m_number = number;

    public int Number => m_number;

    /// <summary>The item of a slot; -1 for an empty slot or one that does not exist.</summary>
    public int GetEquipId(int index) => index >= 0 && index < m_items?.Length ? m_items[index] : -1;

    public EquipmentData? GetEquipData(int index) => GetEquipId(index) is var id and not -1 ? EquipmentData.Get(id) : null;

    public ModuleRankData Clone() => new(m_number) { m_items = m_items?.ToArray() };
}
