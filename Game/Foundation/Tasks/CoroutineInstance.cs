namespace Game.Foundation;

/// <summary>A throw-away host that removes itself when its routine ends. A scene change ends both.</summary>
public sealed class CoroutineInstance : Component
{
    public IEnumerator Process(IEnumerator routine)
    {
        yield return routine;
        Destroy(obj);
    }
}

/// <summary>Runs a routine that has no component to run on.</summary>
public static class CoroutineInstanceEx
{
    public static void Process(this IEnumerator routine, string label)
    {
        CoroutineInstance host = new SceneObject(label).Add<CoroutineInstance>();
        host.StartRoutine(host.Process(routine));
    }
}
