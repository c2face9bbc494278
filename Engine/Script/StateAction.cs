namespace Engine;

/// <summary>One thing that a state does, side by side with its other actions. Its <c>[Serialize]</c> fields are its parameters.</summary>
public abstract class StateAction
{
    public StateMachine machine { get; internal set; } = null!;

    /// <summary>The actions of the present state that have not finished.</summary>
    public IReadOnlyList<StateAction> active => machine.unfinished;

    /// <summary>Parameters written as <c>$name</c>: field and variable.</summary>
    [Serialize] internal Dictionary<string, string> followed = [];

    public virtual void OnEnter() { }

    public virtual void OnFrame() { }

    public virtual void OnLateFrame() { }

    /// <summary>The state is left, or the machine switched off; also for an action that had finished.</summary>
    public virtual void OnExit() { }

    /// <summary>What is wrong with the parameters, for the checker.</summary>
    public virtual string? Check() => null;

    /// <summary>When all actions of a state have finished, it takes the transition "Finished".</summary>
    public void Finish() => machine.Finish(this);

    public void Raise(string? eventName)
    {
        if (!string.IsNullOrEmpty(eventName))
            machine.Raise(eventName);
    }
}
