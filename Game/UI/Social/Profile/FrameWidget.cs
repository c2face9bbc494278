/*
 * Shows one frame as a cell of FramesWindow's grid, drawn around the wearer's avatar. SetContent
 * sets each state anew on every call, because the window refills its cells at each update.
 */
namespace Game.UI;

/// <summary>A frame to choose.</summary>
public sealed class FrameWidget : Form
{
    /// <summary>
    /// Tints a locked frame grey and lets it show through at 70 percent opacity.
    /// </summary>
    public static readonly Color LOCKED_FRAME_COLOR = new(0.6509434f, 0.6509434f, 0.6509434f, 0.7f);

    /// <summary>Whoever would wear the frame, so that it is seen as it will be.</summary>
    [Serialize] private Sprite m_wearer = null!;

    [Serialize] private Sprite m_frame = null!;
    [Serialize] private SceneObject? m_selected;
    [Serialize] private SceneObject? m_unavailableItemMarker;
    [Serialize] private SceneObject? m_isSetForProfileNow;

    public void SetContent(FrameData frame, AvatarData? wearer, bool isSelected, bool isAvailableItem, bool isSetForProfileNow)
    {
        Avatars.SetAvatar(m_wearer, wearer, m_frame, frame);
        m_selected?.SetActive(isSelected);
        m_isSetForProfileNow?.SetActive(isSetForProfileNow);
        // A layout without the marker shows the lock by tinting the frame instead. White has to be
        // set back for available frames, since the cell may have shown a locked one before.
        if (m_unavailableItemMarker is { } marker)
            marker.SetActive(!isAvailableItem);
        else
            m_frame.color = isAvailableItem ? Color.white : LOCKED_FRAME_COLOR;
    }
}
