namespace Engine;

public static class Existence
{
    /// <summary>The object itself, or null when it is destroyed, which <c>?.</c> alone cannot see: <c>x.Alive()?.Hide()</c>.</summary>
    public static T? Alive<T>(this T? target) where T : EngineObject => target ? target : null;
}
