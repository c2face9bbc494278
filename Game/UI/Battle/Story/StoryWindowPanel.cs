namespace Game.UI;

/// <summary>One line of a dialog with its speaker, in the colour of the speaker's side.</summary>
public sealed class StoryWindowPanel : Form
{
    [Serialize] private UILabel m_textLabel = null!;
    [Serialize] private UILabel m_nameLabel = null!;
    [Serialize] private Sprite m_characterSprite = null!;
    [Serialize] private List<Widget> m_borders = [];
    [Serialize] private Color m_allyColor, m_enemyColor, m_allyInk, m_enemyInk;

    /// <summary>Asks for a tap on the line.</summary>
    [Serialize] private SceneObject m_goOn = null!;

    /// <summary>For translators: the keys instead of the texts.</summary>
    public static bool ShowLocKeys { get; set; }

    public bool IsUnderPointer =>
        live && Get<Widget>() is { } area && area.localRect.Contains(UiCamera.ToLocal(transform, Input.pointer));

    public void AskToGoOn(bool asks) => m_goOn.SetActive(asks);

    public void SetContent(DialogDataEntry line)
    {
        (m_nameLabel.text, m_textLabel.text) = ShowLocKeys ? (line.NameKey, line.TextKey) : (line.Name, line.Text);
        m_characterSprite.ShowIcon(line.Icon);
        (Color color, Color ink) = line.Side == DialogDataEntry.SideType.Enemy ? (m_enemyColor, m_enemyInk) : (m_allyColor, m_allyInk);
        m_nameLabel.color = ink;
        foreach (Widget border in m_borders)
            border.color = color;
    }
}
