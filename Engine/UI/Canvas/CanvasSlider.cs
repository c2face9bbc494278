namespace Engine;

/// <summary>A value from 0 to 1 along the object's widget. Without a knob it is a progress bar and takes no input.</summary>
public class CanvasSlider : CanvasControl
{
    [Serialize] public Sprite? filling { get; set; }
    [Serialize] public Widget? knob { get; set; }

    [Serialize]
    public float value
    {
        get;
        set
        {
            value = Mathf.Clamp01(value);
            if (field == value)
                return;
            field = value;
            changed?.Invoke();
        }
    }

    public event Action? changed;

    /// <summary>Where the middle of the knob can be.</summary>
    private (float from, float to) way =>
        GetOrAdd<Widget>().localRect is var track && knob ? (track.xMin + knob.width / 2f, track.xMax - knob.width / 2f)
            : (track.xMin, track.xMax);

    protected override void OnWake()
    {
        if (knob)
            base.OnWake();
    }

    protected override void OnLateFrame()
    {
        filling?.fillAmount = value;
        knob?.transform.localPosition = knob.transform.localPosition with { x = Mathf.Lerp(way.from, way.to, value) };
    }

    private void OnPress(bool pressed)
    {
        if (!pressed)
            return;
        UiEvents.touch.captured = true;
        OnDrag(Vector2.zero);
    }

    private void OnDrag(Vector2 delta)
    {
        if (answers && knob)
            value = Mathf.InverseLerp(way.from, way.to, UiCamera.ToLocal(transform, Input.pointer).x);
    }
}
