/*
 * Holds a dialog's pages as two parallel lists, where one index means the same page in both.
 */
namespace Game.Data;

/// <summary>The texts of a dialog: speaker and line of each page.</summary>
public sealed class DialogText : IntKeyText<DialogText>
{
    [Serialize, FieldName("name")] private List<string> m_name = [];
    [Serialize, FieldName("text")] private List<string> m_text = [];

    public string GetName(int index) => At(m_name, index);
    public string GetText(int index) => At(m_text, index);
    public void MoveUp(int index) => Swap(index, index - 1);
    public void MoveDown(int index) => Swap(index, index + 1);

    /// <summary>
    /// Both lists move together, so a speaker stays with the line. MoveUp(2) exchanges pages 2 and
    /// 1; both indexes must exist in both lists.
    /// </summary>
    private void Swap(int a, int b)
    {
        (m_name[a], m_name[b]) = (m_name[b], m_name[a]);
        (m_text[a], m_text[b]) = (m_text[b], m_text[a]);
    }
}

/// <summary>The family of lines <c>dialog_ID_FIELD_INDEX</c>.</summary>
public sealed class DialogTextStorage()
    : IntKeyTextStorage<DialogText>(StorageType.Dialogs, "dialogs.txt", "dialog", "Dialogs/");
