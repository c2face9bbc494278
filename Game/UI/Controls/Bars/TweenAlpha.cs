/*
 * Runs an alpha from what shows now to a given one, reading and writing the form first and the
 * widget only without one.
 */
namespace Game.UI;

/// <summary>Fades the form of its object, or else its widget.</summary>
public sealed class TweenAlpha : FloatTween
{
    public override float value
    {
        get => Get<Form>()?.Alpha ?? Get<UiRect>()?.alpha ?? 0;
        set
        {
            if (Get<Form>() is { } form)
                form.Alpha = value;
            else
                Get<UiRect>()?.alpha = value;
        }
    }

    public static TweenAlpha Begin(SceneObject target, float duration, float alpha)
    {
        TweenAlpha tween = Begin<TweenAlpha>(target, duration);
        (tween.from, tween.to) = (tween.value, alpha);
        // The ends must be set by now, as an instant finish uses them.
        tween.FinishIfInstant();
        return tween;
    }
}
