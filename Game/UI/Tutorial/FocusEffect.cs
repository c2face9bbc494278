// Shell: its look, its place over the target, and what a tap does to that.
namespace Game.UI;

public enum FocusEffectType { Invalid = 0, FingerTap = 16, FingerDrag = 18, FingerAnimated = 19, Push = 40, Push2 = 41, Push3 = 42 }

/// <summary>A spotlight of the tutorial: it dims all but its target, and lets only that be pressed.</summary>
public sealed class FocusEffect : Component
{
    [Serialize] private BoxCollider? m_collider;

    /// <summary>Laid over the target.</summary>
    public BoxCollider? Collider => m_collider;

    public bool ClickEnabled { get; set; } = true;
    public bool ClickColliderOnly { get; set; } = true;
    public bool BlackoutEnabled { get; set; }

    /// <summary>It fades out, and then it is gone.</summary>
    public bool Hiding { get; private set; }

    public void Show()
    {
        enabled = true;
        obj.SetActive(true);
    }

    public void Hide() => obj.SetActive(false);

    public void SetUIForm(Form? form, Vector3 offset, bool addColliderOffset) { }

    public void SetUIWidget(Widget? widget, Vector3 offset, bool addColliderOffset) { }

    public void SetGameObject(SceneObject? target, Vector3 offset, Func<bool>? hideCondition) { }

    public void SetScale(float scale) => transform.localScale = Vector3.one * scale;

    public void Configure(float scale, bool hideOnAnyClick, bool blackout)
    {
        SetScale(scale);
        (ClickColliderOnly, BlackoutEnabled) = (!hideOnAnyClick, blackout);
    }

    public void OnButtonPress(SceneObject target, bool state) { }

    public void OnButtonClick(SceneObject target) { }

    public void OnButtonDrag(SceneObject target, Vector2 delta) { }

    public void OnButtonDrop(SceneObject target, SceneObject dropped) { }

    public void EmulateClick() { }

    public bool EmulatePress(bool state) => false;
}
