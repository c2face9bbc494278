using System.Text.RegularExpressions;

namespace Game.UI;

/// <summary>What a Patron level brings.</summary>
/// <param name="Icon">A picture of the atlas of icons.</param>
/// <param name="IsNew">The level before hasn't got it, or less of it.</param>
public sealed record VipPrivilege(string Icon, string Text, bool IsNew = true);

/// <summary>Shows one of them. Its figures stand out, and what is new is lit.</summary>
public sealed partial class VipPrivilegeRow : Form
{
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private UILabel m_text = null!;
    [Serialize] private SceneObject m_new = null!;
    [Serialize] private Color m_figureColor;

    public void SetContent(VipPrivilege privilege)
    {
        m_icon.spriteName = privilege.Icon;
        m_new.SetActive(privilege.IsNew);
        m_text.text = privilege.IsNew
            ? Figure().Replace(privilege.Text, figure => UIHelper.GetColoredText(figure.Value, m_figureColor))
            : privilege.Text;
    }

    [GeneratedRegex(@"\+?\d+( \d{3})*(\.\d+)?(\s?%)?")]
    private static partial Regex Figure();
}
