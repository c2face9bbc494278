namespace Serializer;

public static partial class Rududa
{
    /// <summary>The short name of a member. The binary format never writes it; dumps show it.</summary>
    [AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, Inherited = false)]
    public sealed class KeyAttribute(string name) : Attribute
    {
        public string Name { get; } = name;
    }
}
