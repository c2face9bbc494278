// Shell: its look and its handling of the pointer.
namespace Game.UI;

public enum FocusEffectType { Invalid = 0, FingerTap = 16, FingerDrag = 18, FingerAnimated = 19, Push = 40, Push2 = 41, Push3 = 42 }

/// <summary>A spotlight of the tutorial.</summary>
public sealed class FocusEffect : Component
{
    public bool ClickColliderOnly { get; set; }
    public bool BlackoutEnabled { get; set; }

    public void SetScale(float scale) => transform.localScale = Vector3.one * scale;

    public void Configure(float scale, bool hideOnAnyClick, bool blackout)
    {
        SetScale(scale);
        (ClickColliderOnly, BlackoutEnabled) = (!hideOnAnyClick, blackout);
    }
}
