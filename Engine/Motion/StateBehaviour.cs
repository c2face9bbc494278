namespace Engine;

/// <summary>Hears of every change of state. Each animator has its own instances of those that its controller names.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, StateInfo state)
    {
    }

    public virtual void OnExit(Animator animator, StateInfo state)
    {
    }
}

/// <summary>Where an animator stands. The length is in seconds at the state's speed; <c>time01</c> counts on past 1.</summary>
public record struct StateInfo(string name, float length, float time01, bool loop);
