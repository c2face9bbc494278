namespace Game.Scene;

/// <summary>A view that holds its logic in a state for some time. What it throws is logged, and then it holds nothing.</summary>
public abstract class TimedView<TState> : IView<TState> where TState : struct, Enum
{
    private TState? m_state;

    /// <summary>Seconds since the logic first asked to leave its present state.</summary>
    protected float StateTime { get; private set; }

    public TransitionStatus Update(TState state, float deltaTime)
    {
        StateTime = m_state is { } last && EqualityComparer<TState>.Default.Equals(last, state) ? StateTime + deltaTime : 0;
        m_state = state;
        try
        {
            return Holds(state, deltaTime) ? TransitionStatus.InProgress : TransitionStatus.Done;
        }
        catch (Exception error)
        {
            Log.Write(error);
            return TransitionStatus.Done;
        }
    }

    protected abstract bool Holds(TState state, float deltaTime);
}

/// <summary>Gives the last shots of a round a moment to land.</summary>
public sealed class RoundView : TimedView<RoundState>
{
    private const float RUN_TO_END_TIME = 0.2f;

    protected override bool Holds(RoundState state, float deltaTime) => state == RoundState.RunToEnd && StateTime <= RUN_TO_END_TIME;
}
