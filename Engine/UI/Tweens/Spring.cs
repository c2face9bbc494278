namespace Engine;

/// <summary>Draws the object to a local position, fast at first and ever slower. On a scroll view it scrolls: the frame stays.</summary>
public class Spring : Component
{
    private const float ARRIVED = 0.1f;

    [Serialize] public Vector3 target { get; set; }

    /// <summary>The rest of the way shrinks to a third in 1 / strength seconds.</summary>
    [Serialize] public float strength { get; set; } = 10;

    public event Action? finished;

    public static Spring Begin(SceneObject target, Vector3 localPosition, float strength)
    {
        Spring spring = target.GetOrAdd<Spring>();
        spring.target = localPosition;
        spring.strength = strength;
        spring.finished = null;
        spring.enabled = true;
        return spring;
    }

    /// <summary>The share of the remaining way that this frame covers.</summary>
    internal static float Share(float strength) => 1 - MathF.Exp(-strength * Time.unscaledDelta);

    protected override void OnFrame()
    {
        Vector3 rest = target - transform.localPosition;
        bool arrived = rest.length < ARRIVED;
        Vector3 step = arrived ? rest : rest * Share(strength);
        if (Get<ScrollView>() is { } view)
            view.MoveBy(transform.VectorToLocal(transform.parent?.VectorToWorld(step) ?? step));
        else
            transform.localPosition += step;
        if (!arrived)
            return;
        enabled = false;
        finished?.Invoke();
    }
}
