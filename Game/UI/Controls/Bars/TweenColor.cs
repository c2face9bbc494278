namespace Game.UI;

/// <summary>Tints the form, widget, material and light of its object; without any of them, the first widget below it.</summary>
public sealed class TweenColor : Tweener
{
    private const float DARKEST_LIGHT = 0.01f;

    [Serialize] public Color from { get; set; } = Color.white;
    [Serialize] public Color to { get; set; } = Color.white;

    public Color value
    {
        get => Get<Form>()?.Color ?? Target?.color ?? Get<Light>()?.color ?? Get<Renderer>()?.material?.color ?? Color.black;
        set
        {
            Get<Form>()?.Color = value;
            Target?.color = value;
            Get<Renderer>()?.material?.color = value;
            Get<Light>()?.color = value;
            Get<Light>()?.enabled = value.r + value.g + value.b > DARKEST_LIGHT;
        }
    }

    // A form's colour reaches its own widget anyway, which would otherwise be tinted twice.
    private Widget? Target => Get<Form>() ? null : Get<Renderer>() || Get<Light>() ? Get<Widget>() : InChildren<Widget>();

    public static TweenColor Begin(SceneObject target, float duration, Color color)
    {
        TweenColor tween = Begin<TweenColor>(target, duration);
        (tween.from, tween.to) = (tween.value, color);
        tween.FinishIfInstant();
        return tween;
    }

    protected override void OnTween(float factor, bool finished) => value = Color.Lerp(from, to, factor);
}
