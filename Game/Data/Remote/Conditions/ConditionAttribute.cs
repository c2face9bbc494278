namespace Game.Data;

/// <summary>Marks a text that is evaluated as an <see cref="Expression"/>, so that it is checked before it is served.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ConditionAttribute : Attribute;
