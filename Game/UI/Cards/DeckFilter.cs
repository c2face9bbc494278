/*
 * Keeps one on/off state in IsEnabled and paints it through SetState. A click does not change it
 * here: FleetFilter sets the click action and flips the state.
 */
namespace Game.UI;

/// <summary>The switch of one role, or of an availability, in a <see cref="FleetFilter"/>.</summary>
public sealed class DeckFilter : FleetFilterObject
{
    public const string BIG_SPRITE_EXTENSION = "_big";
    private const float INACTIVE_ALPHA = 0.6f;

    [Serialize] private int m_roleId;
    [Serialize] private Sprite? m_icon;
    [Serialize] private SceneObject? m_selectionSprite;
    [Serialize] private bool m_isChangingJustAlphaForInactive;
    [Serialize] private bool m_isBigSpriteUsed;

    public int RoleId { get => m_roleId; set => m_roleId = value; }
    public SceneObject? SelectionSprite { get => m_selectionSprite; set => m_selectionSprite = value; }

    /// <summary>Switched off it only fades, and keeps its colours.</summary>
    public bool IsChangingJustAlphaForInactive { get => m_isChangingJustAlphaForInactive; set => m_isChangingJustAlphaForInactive = value; }

    public bool IsBigSpriteUsed { get => m_isBigSpriteUsed; set => m_isBigSpriteUsed = value; }
    public bool IsEnabled { get; private set; }

    public void SetState(bool isEnable)
    {
        IsEnabled = isEnable;
        // On is white at full alpha. Off is white at 0.6 alpha if only the alpha may change, and
        // otherwise grey without saturation.
        bool keepsColor = isEnable || m_isChangingJustAlphaForInactive;
        Saturate = keepsColor ? 1 : 0;
        Color = keepsColor ? new Color(1, 1, 1, isEnable ? 1 : INACTIVE_ALPHA) : Color.gray;
        m_selectionSprite?.SetActive(isEnable);
    }

    protected override void OnInit()
    {
        // An id that matches no role leaves the icon as it was set up.
        if (HeroStorage.Const.Roles.Get(m_roleId) is { } role)
            m_icon.ShowIcon(m_isBigSpriteUsed ? role.Icon + BIG_SPRITE_EXTENSION : role.Icon);
        // Paints the state held so far, which is off unless SetState was called earlier.
        SetState(IsEnabled);
    }
}
