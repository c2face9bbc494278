/*
 * Places one line of a dialog on the screen and finds its words. The record holds no text: the
 * dialog id and index together select the speaker's name and the line in the text table.
 */
namespace Game.Data;

/// <summary>One line of a dialog: who speaks, and where on the screen.</summary>
public sealed class DialogDataEntry
{
    [Serialize] private int m_dialogId = -1;
    [Serialize] private int m_index;
    [Serialize] private string m_icon = "";
    [Serialize] private AnchorVPos m_anchorVPos = AnchorVPos.Bottom;
    [Serialize] private AnchorHPos m_anchorHPos;
    [Serialize] private SideType m_side;

    public enum AnchorVPos { Top = 0, Middle = 1, Bottom = 2 }

    public enum AnchorHPos { Left = 0, Left_Short = 1, Right = 2, Right_Short = 3 }

    public enum SideType { Ally = 0, Enemy = 1 }

    public int DialogId => m_dialogId;
    public int Index => m_index;
    public string Icon => m_icon;
    public AnchorVPos VPos => m_anchorVPos;
    public AnchorHPos HPos => m_anchorHPos;
    public SideType Side => m_side;
    public string Name => TextStorage.Dialogs.Item(m_dialogId).GetName(m_index);
    public string Text => TextStorage.Dialogs.Item(m_dialogId).GetText(m_index);
    /// <summary>
    /// Both keys are built from the same two numbers: dialog 12 with index 0 gives dialog_12_name_0
    /// and dialog_12_text_0.
    /// </summary>
    public string NameKey => $"dialog_{m_dialogId}_name_{m_index}";
    public string TextKey => $"dialog_{m_dialogId}_text_{m_index}";

    /// <summary>
    /// A shallow copy is enough, since the fields are numbers, enums and immutable strings.
    /// </summary>
    public DialogDataEntry Clone() => (DialogDataEntry)MemberwiseClone();
}
