namespace Engine;

/// <summary>
/// Marks a template field: a field or property that templates and data files may set by name, and that a clone copies.
/// On a class or structure it marks all its fields, except read-only ones, delegates and those marked <c>[NonSerialized]</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class SerializeAttribute : Attribute;
