/*
 * Turns a tween's factor into a number between two ends and hands it to the subclass's value
 * setter.
 */
namespace Game.UI;

/// <summary>A tween of one number.</summary>
public abstract class FloatTween : Tweener
{
    [Serialize] public float from { get; set; } = 1;
    [Serialize] public float to { get; set; } = 1;

    public abstract float value { get; set; }

    public void SetStartToCurrentValue() => from = value;

    public void SetEndToCurrentValue() => to = value;

    /// <summary>
    /// From 2 to 10, a factor of 0.25 gives 4.
    /// </summary>
    protected override void OnTween(float factor, bool finished) => value = from * (1 - factor) + to * factor;
}
