namespace Engine;

/// <summary>Whether a press can still become a click.</summary>
public enum ClickMode
{
    None,

    /// <summary>However far it has moved, if it ends on what it began on. A mouse press starts so.</summary>
    Always,

    /// <summary>Until it moves past the drag threshold. A finger starts so.</summary>
    SmallMovement,
}

/// <summary>The pointer and its present press. Distances are pixels.</summary>
public sealed class Touch
{
    /// <summary>What the press began on.</summary>
    public SceneObject? pressed { get; internal set; }

    /// <summary>What is under the pointer now.</summary>
    public SceneObject? current { get; internal set; }
    public Vector2 position { get; internal set; }
    public Vector2 delta { get; internal set; }
    public Vector2 total { get; internal set; }
    public ClickMode click { get; set; }
    public bool isPressed { get; internal set; }

    /// <summary>When the player last moved, pressed or turned it, by the real time.</summary>
    public double usedAt { get; internal set; } = double.NegativeInfinity;

    /// <summary>Whether the press has moved past the drag threshold.</summary>
    public bool dragging { get; internal set; }

    /// <summary>Set it on a press to keep the drag from the scroll views around: for sliders and things that are carried.</summary>
    public bool captured { get; set; }
}
