namespace Game.Foundation;

public enum Association { NA = 0, Left = 1, Right = 2 }

/// <summary>A piece of expression text and, in the parsed list, an operand.</summary>
public sealed class RpnToken(ElementType type = ElementType.Null, string text = "") : RpnElement(type, text)
{
    public double Constant { get; init; }

    /// <summary>What stands before the last dot of a name; null without a dot.</summary>
    public string? Qualifier { get; init; }

    public int Precedence { get; init; }

    public Association Association { get; init; }

    /// <summary>A negation mark stood before this comparison.</summary>
    public bool Negate { get; init; }

    public bool IsOperator => ElementType >= ElementType.Operator;

    public bool IsQualified => Qualifier != null;

    /// <summary>The name as it was written.</summary>
    public string FullName => IsQualified ? $"{Qualifier}.{StrValue}" : StrValue;

    public override string ToString() => string.IsNullOrEmpty(Qualifier) ? base.ToString() : $"{base.ToString()} {Qualifier}";
}
