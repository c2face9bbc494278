namespace Game.Foundation;

/// <summary>Turns any routine into a task.</summary>
public class DelegateTask(IEnumerator? routine) : TaskBase
{
    /// <summary>Calls the factory at once, not when the task starts.</summary>
    public DelegateTask(Func<IEnumerator?>? factory) : this(factory?.Invoke())
    {
    }

    public IEnumerator? m_routine { get; set; } = routine;

    public static DelegateTask Run(IEnumerator? routine) => (DelegateTask)new DelegateTask(routine).Run();

    public static DelegateTask Run(Func<IEnumerator?>? factory) => Run(factory?.Invoke());

    public override string ToString() => $"{base.ToString()}({m_routine?.GetType().ReadableName()})";

    protected override IEnumerator? Routine() => m_routine;
}
