namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// Gives a subclass of the carrier its stored type id, 1 to 255. An object whose class is not listed is written as the declared
    /// type and loses its own members.
    /// </summary>
    [AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface, AllowMultiple = true)]
    public sealed class AsAttribute(byte id, Type type) : Attribute
    {
        public byte Id { get; } = id;
        public Type Type { get; } = type;
    }
}
