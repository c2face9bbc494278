namespace Engine;

/// <summary>Sizes the object's widget. A value of 0 or less leaves that to layout.</summary>
public class LayoutElement : Component
{
    [Serialize] public float preferredWidth { get; set => Change(ref field, value); }
    [Serialize] public float preferredHeight { get; set => Change(ref field, value); }

    /// <summary>Width over height; the height then follows the width.</summary>
    [Serialize] public float aspect { get; set => Change(ref field, value); }

    protected override void OnWake() => GetOrAdd<Widget>().resized += Apply;

    protected override void OnEnable() => Apply();

    private void Change(ref float stored, float value)
    {
        stored = value;
        if (obj.active)
            Apply();
    }

    private void Apply()
    {
        Widget widget = GetOrAdd<Widget>();
        if (preferredWidth > 0)
            widget.width = Mathf.RoundToInt(preferredWidth);
        if (aspect > 0 || preferredHeight > 0)
            widget.height = Mathf.RoundToInt(aspect > 0 ? widget.width / aspect : preferredHeight);
    }
}
