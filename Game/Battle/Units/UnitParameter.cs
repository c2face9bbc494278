namespace Game.Battle;

public delegate void ValueChangedEventHandler(double current, double previous);

/// <summary>One combat parameter of a unit: a base value, and a current value that bonuses move within bounds.</summary>
public sealed class UnitParameter
{
    private readonly ValueChangedEventHandler? m_changed;
    private double m_currentValue;

    public UnitParameter(
        double value,
        double minValue,
        double maxValue,
        ValueChangedEventHandler? valueChanged = null,
        ValueChangedEventHandler? beforeValueChanged = null,
        ValueChangedEventHandler? afterValueChanged = null)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        BaseValue = m_currentValue = value;
        MinValue = minValue;
        MaxValue = maxValue;
        m_changed = beforeValueChanged + valueChanged + afterValueChanged;
    }

    public double BaseValue { get; }
    public double MinValue { get; }

    /// <summary>A new bound holds from the next change of <see cref="Value"/> on.</summary>
    public double MaxValue { get; set; }

    public double Bonus => m_currentValue - BaseValue;

    public double Value
    {
        get => m_currentValue;
        set
        {
            double previous = m_currentValue;
            m_currentValue = Clamp(value);
            if (m_currentValue != previous)
                m_changed?.Invoke(m_currentValue, previous);
        }
    }

    public double Clamp(double value) => Math.Max(MinValue, Math.Min(value, MaxValue));
}
