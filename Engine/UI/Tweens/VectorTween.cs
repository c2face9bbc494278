namespace Engine;

/// <summary>A tween of three numbers of the object's transform.</summary>
public abstract class VectorTween : Tweener
{
    [Serialize] public Vector3 from { get; set; }
    [Serialize] public Vector3 to { get; set; }

    public abstract Vector3 value { get; set; }

    /// <summary>Starts from the present value.</summary>
    protected static T Begin<T>(SceneObject target, float seconds, Vector3 to) where T : VectorTween
    {
        T tween = Begin<T>(target, seconds);
        (tween.from, tween.to) = (tween.value, to);
        tween.FinishIfInstant();
        return tween;
    }

    protected override void OnTween(float factor, bool finished) => value = Vector3.LerpUnclamped(from, to, factor);
}

/// <summary>Moves the object in its parent's space.</summary>
public class TweenPosition : VectorTween
{
    public override Vector3 value { get => transform.localPosition; set => transform.localPosition = value; }

    public static TweenPosition Begin(SceneObject target, float seconds, Vector3 to) => Begin<TweenPosition>(target, seconds, to);
}

/// <summary>Scales the object.</summary>
public class TweenScale : VectorTween
{
    public TweenScale() => from = to = Vector3.one;

    public override Vector3 value { get => transform.localScale; set => transform.localScale = value; }

    public static TweenScale Begin(SceneObject target, float seconds, Vector3 to) => Begin<TweenScale>(target, seconds, to);
}

/// <summary>Turns the object between Euler angles, which may lie more than a full turn apart.</summary>
public class TweenRotation : VectorTween
{
    public override Vector3 value { get => transform.localEulerAngles; set => transform.localEulerAngles = value; }

    public static TweenRotation Begin(SceneObject target, float seconds, Vector3 to) => Begin<TweenRotation>(target, seconds, to);

    /// <summary>Takes the shortest way around each axis.</summary>
    public static TweenRotation Begin(SceneObject target, float seconds, Quaternion to)
    {
        Vector3 now = target.transform.localEulerAngles, goal = to.eulerAngles;
        for (int axis = 0; axis < 3; axis++)
            goal[axis] = now[axis] + Mathf.DeltaAngle(now[axis], goal[axis]);
        return Begin(target, seconds, goal);
    }
}
