namespace Game.UI;

/// <summary>
/// A sliced sprite of which only the filled part shows, so that its ends keep their shape at every value.
/// It may span only a part of its width: health and shield share one frame so.
/// </summary>
public class UISlicedProgressBar : Sprite
{
    [Serialize] public float currValue { get; set => Redraw(ref field, Mathf.Clamp01(value)); } = 1;
    [Serialize] public float m_pbLeftBorder { get; set => Redraw(ref field, Mathf.Clamp01(value)); }
    [Serialize] public float m_pbRightBorder { get; set => Redraw(ref field, Mathf.Clamp01(value)); } = 1;

    /// <summary>Fills upwards; the two ends don't count then.</summary>
    [Serialize] public bool m_isVertical { get; set => Redraw(ref field, value); }

    /// <summary>The filling keeps to the far end.</summary>
    [Serialize] public bool m_isInverted { get; set => Redraw(ref field, value); }

    /// <summary>What shows, in fractions of the widget from its bottom left.</summary>
    public Rect FilledPart => PartAt(currValue);

    /// <summary>A share of nothing, 0 ÷ 0, shows as empty.</summary>
    public void SetValue(float value) => currValue = float.IsNaN(value) ? 0 : value;

    public void setValue(double value) => SetValue((float)value);

    public float getValue() => currValue;

    public void SetLeftBorder(float share) => m_pbLeftBorder = share;

    public void SetRightBorder(float share) => m_pbRightBorder = share;

    protected Rect PartAt(float value)
    {
        (float start, float end) = m_isVertical ? (0, 1) : (m_pbLeftBorder, m_pbRightBorder);
        float length = MathF.Max(end - start, 0) * value, from = m_isInverted ? end - length : start;
        return m_isVertical ? new Rect(0, from, 1, length) : new Rect(from, 0, length, 1);
    }

    protected override void OnFill(Geometry into) => FillPart(into, FilledPart);
}
