namespace Engine;

/// <summary>
/// Offers a method <c>static string? Name(string[] arguments)</c> as <c>run NAME …</c> in scripts and as <c>--run "NAME …"</c>.
/// The name may have several words. The result is printed; an exception is a failure.
/// A command that takes frames returns an <see cref="IEnumerator"/> instead, and each text that it yields is printed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevCommandAttribute(string name) : Attribute
{
    public string name { get; } = name;
}
