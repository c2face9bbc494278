namespace Game.Battle;

/// <summary>A view's answer to the question whether its logic may leave a state.</summary>
public enum TransitionStatus { Done = 0, InProgress = 1, Error = 2 }

/// <summary>The presentation of a state machine. It is asked with the state that is being left.</summary>
public interface IView<in TState>
{
    TransitionStatus Update(TState state, float deltaTime);
}

/// <summary>
/// A state machine whose changes are proposed by the logic and confirmed by a view,
/// so that the presentation can hold the rules at a boundary without the rules knowing why.
/// </summary>
public abstract class TransitionLogic<TState, TView> : IDisposable
    where TState : struct, Enum
    where TView : class, IView<TState>
{
    private TState? m_transitionState;
    private Action? m_onTransitionComplete;
    private TView? m_view;

    public TState State { get; private set; }

    /// <summary>Made on first use, so that it sees a fully constructed logic.</summary>
    public TView View => m_view ??= GetView();

    public virtual void Dispose() => m_view = null;

    protected abstract TView GetView();

    /// <summary>Proposes a state, replacing an earlier proposal. The callback must not propose on the same object.</summary>
    protected void StartTransition(TState state, Action? onComplete = null)
    {
        m_transitionState = state;
        m_onTransitionComplete = onComplete;
    }

    protected TransitionStatus UpdateTransition(float deltaTime)
    {
        if (m_transitionState is not { } next)
            return TransitionStatus.Done;

        if (!EqualityComparer<TState>.Default.Equals(next, State))
        {
            TransitionStatus status = View.Update(State, deltaTime);
            if (status != TransitionStatus.Done)
                return status;

            State = next;
            m_onTransitionComplete?.Invoke();
        }

        StopTransition();
        return TransitionStatus.Done;
    }

    protected void StopTransition()
    {
        m_transitionState = null;
        m_onTransitionComplete = null;
    }

    /// <summary>Changes the state at once, without asking the view.</summary>
    protected void JumpTo(TState state)
    {
        StopTransition();
        State = state;
    }
}
