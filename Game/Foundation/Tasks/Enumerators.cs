namespace Game.Foundation;

/// <summary>Runs routines without the engine.</summary>
public static class Enumerators
{
    /// <summary>
    /// Runs a routine and its nested ones to the end, at once. Waits are ignored: one that polls for others' work never ends.
    /// </summary>
    public static void Sync(this IEnumerator routine)
    {
        while (routine.MoveNext())
        {
            if (routine.Current is IEnumerator nested)
                Sync(nested);
        }
    }
}
