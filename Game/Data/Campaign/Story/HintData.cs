namespace Game.Data;

/// <summary>The rules of a mode or feature, page by page.</summary>
public sealed class HintData : IStorageData
{
    [Serialize] private int m_id = -1;
    [Serialize] private List<HintEntry> m_entries = [];

    /// <summary>Textures that show what is explained: one lies behind the whole page, the other stands beside the text.</summary>
    [Serialize] private string m_backdrop = "", m_picture = "";

    public int Id => m_id;
    public IReadOnlyList<HintEntry> Entries => m_entries;
    public string Backdrop => m_backdrop;
    public string Picture => m_picture;
    public string Name => TextStorage.Hints.Item(m_id).Name;

    public static HintData? Get(int id) => HintStorage.Instance.Get(id);

    public static bool Exist(int id) => HintStorage.Instance.Contains(id);
}
