namespace Serializer;

/// <summary>
/// How much is read of a value that a stranger has sent. A longer text or collection is cut off there, wherever in the value it stands,
/// and what lies behind it is read as usual. Arrays are read whole.
/// </summary>
/// <param name="Text">The most letters of a text.</param>
/// <param name="Elements">The most elements of a list, or entries of a dictionary.</param>
public sealed record ReadLimits(int Text, int Elements)
{
    public static ReadLimits None { get; } = new(int.MaxValue, int.MaxValue);
}
