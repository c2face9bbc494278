namespace Engine;

/// <summary>On or off; a click turns it.</summary>
public class CanvasToggle : CanvasControl
{
    /// <summary>Shown while it is on.</summary>
    [Serialize] public SceneObject? mark { get; set; }

    [Serialize]
    public bool on
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            mark?.SetActive(value);
            changed?.Invoke();
        }
    }

    public event Action? changed;

    protected override void OnEnable() => mark?.SetActive(on);

    private void OnClick() => on ^= answers;
}
