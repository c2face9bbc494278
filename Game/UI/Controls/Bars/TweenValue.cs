namespace Game.UI;

/// <summary>Runs a number and hands each step to a callback: for counting up.</summary>
public sealed class TweenValue : FloatTween
{
    public Action<float>? onUpdate { get; set; }

    public override float value
    {
        get;
        set
        {
            field = value;
            onUpdate?.Invoke(value);
        }
    }

    /// <summary>The first step comes with the next frame, also without a duration.</summary>
    public static TweenValue Begin(SceneObject target, float duration, float initialValue, float targetValue, Action<float>? onUpdate)
    {
        TweenValue tween = Begin<TweenValue>(target, duration);
        tween.from = initialValue;
        tween.to = targetValue;
        tween.onUpdate = onUpdate;
        return tween;
    }
}
