namespace Engine;

/// <summary>
/// Offers a static method, with a <c>string[]</c> or without arguments, as <c>run NAME …</c> in scripts and as <c>--run "NAME …"</c>.
/// The name may have several words. A text that it returns is printed; an exception is a failure.
/// A command that takes frames returns an <see cref="IEnumerator"/> instead, and each text that it yields is printed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevCommandAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

/// <summary>
/// Runs a method like those of <see cref="DevCommandAttribute"/> when <c>--NAME</c> is given, with the switch's values, as soon as the
/// content is open.
/// Such a switch opens one thing alone: the game doesn't go on to its first screen. The game's method replaces the engine's of the same
/// name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevSwitchAttribute(string name) : Attribute
{
    public string name { get; } = name;
}
