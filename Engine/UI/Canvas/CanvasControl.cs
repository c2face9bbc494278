namespace Engine;

/// <summary>What canvas buttons, sliders and toggles share: a hit area as large as the widget, and being switched off.</summary>
public abstract class CanvasControl : Component
{
    [Serialize] public bool interactable { get; set; } = true;

    protected bool answers
    {
        get
        {
            for (Transform? at = transform; at is not null; at = at.parent)
            {
                if (at.Get<CanvasGroup>() is { enabled: true, interactable: false })
                    return false;
            }
            return interactable && live;
        }
    }

    protected override void OnWake()
    {
        if (!Get<Collider>())
            Add<BoxCollider>();
        Get<Widget>()?.FitCollider();
    }
}
