namespace Engine;

/// <summary>Fades all below its object, and can take it out of play.</summary>
public class CanvasGroup : Component
{
    [Serialize] public float alpha { get; set; } = 1;

    /// <summary>Off: canvas buttons, sliders and toggles below don't answer.</summary>
    [Serialize] public bool interactable { get; set; } = true;

    /// <summary>Off: the pointer passes through.</summary>
    [Serialize] public bool blocksHits { get; set; } = true;
}
