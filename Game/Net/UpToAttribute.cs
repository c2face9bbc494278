namespace Game.Net;

/// <summary>
/// How far the server takes a number that a game sends it, up and down; one that lies further out counts as that. It stands on a parameter
/// of an operation, and on those members of a record with which the server reckons.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property)]
public sealed class UpToAttribute(long largest) : Attribute
{
    public long Largest => largest;
}
