namespace Game.Data;

/// <summary>The design of a module: the equipment that each of its ranks asks for.</summary>
public abstract class ModuleData : IStorageData
{
    public const int MaxItemSlotIndex = 3;

    [Member(1)] private int m_id = -1;
    [Member(2)] private string m_icon = "";
    [Member(3)] private List<ModuleRankData> m_ranks = [];
    [Member(4)] private string m_internalName = "";

    public int Id => m_id;
    public string Icon => m_icon;
    public IReadOnlyList<ModuleRankData> Ranks => m_ranks;
    public string InternalName { get => m_internalName; set => m_internalName = value; }
    public abstract string Name { get; set; }

    public static ModuleData? Get(int id) => ModuleStorage.Instance.Get(id);

    public static bool Exist(int id) => ModuleStorage.Instance.Contains(id);

    public abstract int GetMaxRank();

    public virtual string GetIconPath() => "Modules/";

    /// <summary>The rank with this number, counted from 1.</summary>
    public ModuleRankData? GetRankData(int number) => number >= 1 && number <= m_ranks.Count ? m_ranks[number - 1] : null;
}
