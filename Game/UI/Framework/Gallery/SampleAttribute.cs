namespace Game.UI;

/// <summary>
/// Marks a static method of a window's class that takes the window and fills it as an opener would.
/// <c>--window NAME:METHOD</c> shows it, and a test opens them all. From the first sample on, the player's record is no longer saved.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute : Attribute;
