namespace Game.Data;

/// <summary>A formula whose value appears in an ability's description.</summary>
public sealed class AbilityExpression
{
    [Member(1)] private string m_expression = "";
    [Member(2)] private bool m_isForTooltip; // also listed among the ship's parameters
    [Member(3)] private bool m_isFloat; // three decimals instead of rounded up

    public string Expression => m_expression;
    public bool IsForTooltip { get => m_isForTooltip; set => m_isForTooltip = value; }
    public bool IsFloat { get => m_isFloat; set => m_isFloat = value; }

    /// <summary>Copies the formula, but neither flag.</summary>
    public AbilityExpression Clone() => new() { m_expression = m_expression };
}
