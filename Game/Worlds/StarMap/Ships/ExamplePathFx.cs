namespace Game.Worlds;

/// <summary>The dashes that run from the ship to the mark at its goal.</summary>
public sealed class ExamplePathFx : Component
{
    [Serialize] public LineRenderer LineRenderers { get; set; } = null!;
    [Serialize] public Transform StartPoint { get; set; } = null!;
    [Serialize] public Transform EndPoint { get; set; } = null!;

    /// <summary>Dashes per second.</summary>
    [Serialize] public float speed { get; set; } = 2;

    /// <summary>The line's ends follow their objects; the point only says that there is a way.</summary>
    public void SetPositions(Vector3 end) => LineRenderers.count = 2;

    public void Reset() => LineRenderers.count = 0;

    protected override void OnStart() => LineRenderers.scroll = speed;

    protected override void OnLateFrame()
    {
        if (LineRenderers.count == 0)
            return;

        LineRenderers.SetPoint(0, StartPoint.position);
        LineRenderers.SetPoint(1, EndPoint.position);
    }
}
