namespace Game.Data;

/// <summary>
/// Marks a static property with the text keys that its class puts together while the game runs. No search of the code finds these,
/// and the content's check sees in this way whether they exist.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TextKeysAttribute : Attribute;
