/*
 * Shows one avatar as a cell of AvatarsWindow's grid. The window calls SetContent on each update,
 * and every call sets all the states anew, so nothing is left from the avatar that the cell showed
 * before. The three markers are optional, and a layout without them still works.
 */
namespace Game.UI;

/// <summary>An avatar to choose, in the frame that the player wears now.</summary>
public sealed class AvatarWidget : Form
{
    private const float UNAVAILABLE_OPACITY = 0.75f;

    [Serialize] private Sprite m_avatar = null!;
    [Serialize] private Sprite m_frame = null!;
    [Serialize] private SceneObject? m_selected;
    [Serialize] private SceneObject? m_unavailableItemMarker;
    [Serialize] private SceneObject? m_isSetForProfileNow;

    public void SetContent(AvatarData avatar, bool isSelected, bool isAvailableItem, bool isSetForProfileNow)
    {
        FrameData? worn = PlayerData.Current.FrameData;
        // A worn frame without an icon is passed on as null, just like no frame at all.
        Avatars.SetAvatar(m_avatar, avatar, m_frame, string.IsNullOrEmpty(worn?.Icon) ? null : worn);
        m_selected?.SetActive(isSelected);
        m_unavailableItemMarker?.SetActive(!isAvailableItem);
        m_isSetForProfileNow?.SetActive(isSetForProfileNow);
        m_avatar.opacity = m_frame.opacity = isAvailableItem ? 1 : UNAVAILABLE_OPACITY;
    }
}
