namespace Game.Foundation;

/// <summary>Base of a task class that has one live instance at a time.</summary>
public abstract class FactoryTask<T> : TaskBase where T : FactoryTask<T>
{
    private static T? s_task;

    /// <summary>The live instance, or a new one that has not been run.</summary>
    public static T Task => s_task != null && s_task.HasInstance() ? s_task : CreateInstance();

    public static T CreateInstance() => s_task = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;

    public virtual bool HasInstance() => !HasFinished;
}
