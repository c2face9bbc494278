namespace Game.Core;

/// <summary>A number that several actions count up together.</summary>
public sealed class IntWrapper
{
    public int Value { get; set; }
}
