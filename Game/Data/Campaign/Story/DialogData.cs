/*
 * Defines a story conversation as an ordered list of entries with one darkening mode for the
 * whole. Get and Exist look an id up in DialogStorage. The name is stored in the record, while the
 * spoken texts are looked up by the entries.
 */
namespace Game.Data;

/// <summary>How strongly the screen behind a dialog is darkened.</summary>
public enum BlackoutMode { Off = 0, Default = 1, Full = 2 }

/// <summary>A conversation, line by line.</summary>
public sealed class DialogData : IStorageData
{
    [Serialize] private int m_id = -1;
    [Serialize] private string m_devName = "";
    [Serialize] private BlackoutMode m_blackoutMode = BlackoutMode.Default;
    [Serialize] private List<DialogDataEntry> m_entries = [];

    public int Id => m_id;
    public string Name => m_devName;
    public BlackoutMode BlackoutMode => m_blackoutMode;
    public IReadOnlyList<DialogDataEntry> Entries => m_entries;

    public static DialogData? Get(int id) => DialogStorage.Instance.Get(id);

    public static bool Exist(int id) => DialogStorage.Instance.Contains(id);
}
