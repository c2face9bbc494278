/*
 * Fills the parts that the lines of people in a battle have in common, while subclasses decide
 * when and from which data. Both ShowPlayer overloads end in the same setters; only the name label
 * is required of a template.
 */
namespace Game.UI;

/// <summary>A person in a battle: avatar, name and levels.</summary>
public abstract class ProfileWidget : Form
{
    [Serialize] private Sprite? m_avatar;
    [Serialize] private Sprite? m_avatarFrame;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private SceneObject? m_vipTag;
    [Serialize] private UILabel? m_vipLevel;
    [Serialize] private UILabel? m_level;

    public void SetLevel(int level) => m_level?.SetTextById("StatusPanel_level", level);

    protected void SetVipLevel(int level)
    {
        // At level 0 the tag is hidden, though the label still gets its text.
        m_vipTag?.SetActive(level > 0);
        m_vipLevel?.SetTextById("StatusPanel_vip", level);
    }

    protected void ShowName(string name) => m_name.text = name;

    /// <summary>
    /// Only for the local player: title, name tag and avatar are not taken from the argument.
    /// </summary>
    protected void ShowPlayer(PlayerData player)
    {
        ShowName(Names.GetNameFormatted(player.Name, PlayerTitleManager.GetEquippedTitleId(), PlayerSession.NameTag));
        Avatars.SetPlayerAvatar(m_avatar, m_avatarFrame);
        SetLevel(player.Level);
        SetVipLevel(player.VIPLevel);
    }

    protected void ShowPlayer(PlayerInfo player)
    {
        ShowName(player.FormattedName);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, player);
        SetLevel(player.Level);
        SetVipLevel(player.VipLevel);
    }
}
