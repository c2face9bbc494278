/*
 * Runs a bar's filling between two ends that the caller gives, whatever the bar shows before.
 * Without a bar it reads 0 and writes nothing.
 */
namespace Game.UI;

/// <summary>Runs the <see cref="UISlicedProgressBar"/> of its object.</summary>
public sealed class TweenProgressBar : FloatTween
{
    public override float value { get => Bar?.currValue ?? 0; set => Bar?.SetValue(value); }

    /// <summary>
    /// Once found, the bar is kept; until then each access looks again.
    /// </summary>
    private UISlicedProgressBar? Bar => field ??= Get<UISlicedProgressBar>();

    public static TweenProgressBar Begin(Component bar, float duration, float from, float to) => Begin(bar.obj, duration, from, to);

    public static TweenProgressBar Begin(SceneObject target, float duration, float from, float to)
    {
        TweenProgressBar tween = Begin<TweenProgressBar>(target, duration);
        (tween.from, tween.to) = (from, to);
        tween.FinishIfInstant();
        return tween;
    }
}
