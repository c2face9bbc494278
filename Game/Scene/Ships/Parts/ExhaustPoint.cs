namespace Game.Scene;

/// <summary>A place where a flame leaves the hull. Effects are made for a nozzle of radius 1 and take the place's scale.</summary>
public abstract class ExhaustPoint : Component
{
    [Serialize] private Transform? m_exhaust;
    [Serialize] private MeshRenderer? m_renderer;

    public Transform Exhaust => m_exhaust ? m_exhaust : transform;

    /// <summary>The nozzle, where it is not part of the hull.</summary>
    public MeshRenderer? Renderer => m_renderer;
}

/// <summary>Burns all the time.</summary>
public sealed class ShipEngine : ExhaustPoint;

/// <summary>Burns while the ship moves forward.</summary>
public sealed class ShipBoost : ExhaustPoint;
