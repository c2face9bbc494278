/*
 * Records a call's name, qualifier and argument count; Parser adds it behind its arguments, once
 * the closing bracket is read.
 */
namespace Game.Foundation;

/// <summary>A call of the operands before it.</summary>
public sealed class RpnFunction(RpnToken token, int argCount) : RpnElement(ElementType.Function, token.StrValue)
{
    public string Name => StrValue;

    public string Qualifier { get; } = token.Qualifier ?? "";

    public int ArgCount { get; } = argCount;

    public override string ToString() => $"{base.ToString()} {ArgCount}";
}
