namespace Engine;

/// <summary>
/// Flies its object through the plane of x and y: at a velocity, under gravity, within limits. It rests until it is given a velocity.
/// </summary>
public sealed class FlatBody : Component
{
    /// <summary>Units a second, added to the fall each second.</summary>
    [Serialize] public float gravity { get; set; }

    /// <summary>The lowest and the highest place that it may take; it stops there.</summary>
    [Serialize] public Vector2 lowest { get; set; } = Vector2.one * float.NegativeInfinity;

    /// <inheritdoc cref="lowest"/>
    [Serialize] public Vector2 highest { get; set; } = Vector2.one * float.PositiveInfinity;

    public bool isResting { get; private set; } = true;

    public Vector2 velocity
    {
        get;
        set
        {
            field = value;
            isResting = false;
        }
    }

    public void Rest()
    {
        velocity = Vector2.zero;
        isResting = true;
    }

    protected override void OnFixedStep()
    {
        if (isResting)
            return;

        Vector2 before = velocity;
        Vector2 after = before + Vector2.down * (gravity * Time.fixedDelta);
        Vector3 from = transform.position;

        // The mean of both, so that a leap is as high at any length of the step.
        Vector2 goal = (Vector2)from + (before + after) / 2 * Time.fixedDelta;
        var place = Vector2.Min(Vector2.Max(goal, lowest), highest);
        transform.position = new Vector3(place.x, place.y, from.z);
        velocity = new Vector2(place.x == goal.x ? after.x : 0, place.y == goal.y ? after.y : 0);
    }
}
