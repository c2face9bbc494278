namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// Stores a field, or a property with getter and setter, under a number from 0 to 1023 that is unique within its class level.
    /// The bytes carry only this number, so it never changes and a retired one is never used again. Base classes count their levels
    /// from the concrete class: inserting a class into a hierarchy renumbers everything above it.
    /// </summary>
    [AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, Inherited = false)]
    public sealed class MemberAttribute(ushort id) : Attribute
    {
        public ushort Id { get; } = id;
    }
}
