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

    public void SetLevel(int level) => m_level?.text = TextStorage.GetText("StatusPanel_level", level);

    protected void ShowPerson(string name, string? icon)
    {
        m_name.text = name;
        m_avatar.ShowIcon(icon ?? Avatars.GetDefaultAvatar(0)?.Icon);
    }

    protected void ShowPerson(string name, AvatarData? avatar, FrameData? frame, int level, int vipLevel)
    {
        ShowPerson(name, avatar?.Icon);
        m_avatarFrame.ShowIcon((frame ?? Frames.GetDefaultFrame(0))?.Icon);
        m_vipTag?.SetActive(vipLevel > 0);
        m_vipLevel?.text = TextStorage.GetText("StatusPanel_vip", vipLevel);
        SetLevel(level);
    }
}
