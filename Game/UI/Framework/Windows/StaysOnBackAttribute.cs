namespace Game.UI;

/// <summary>
/// Marks a window, or one sample of it, that the back key doesn't leave: a cover, one that wants a deliberate answer, or one where the key
/// asks, pauses or collects instead. A test presses the key in all others, which must leave.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class StaysOnBackAttribute : Attribute;
