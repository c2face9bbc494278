namespace Game.Foundation;

/// <summary>Starts several routines at its first poll and waits until one poll after the last of them has ended.</summary>
public sealed class WaitForCombinedCoroutines(Component host, params IEnumerator?[] coroutines) : Wait
{
    private State m_state;
    private int m_counter;

    public enum State : byte { NotStarted = 0, InProgress = 1, Completed = 2 }

    public override bool waiting => Execute();

    /// <summary>One poll; true means keep waiting.</summary>
    public bool Execute()
    {
        if (m_state == State.Completed)
            return false;

        if (m_state == State.NotStarted)
        {
            m_state = State.InProgress;
            foreach (IEnumerator routine in coroutines.OfType<IEnumerator>())
                host.StartRoutine(Wrapper(routine));
        }
        else if (m_counter < 1)
        {
            m_state = State.Completed;
        }

        return true;
    }

    private IEnumerator Wrapper(IEnumerator routine)
    {
        m_counter++;
        try
        {
            yield return routine;
        }
        finally
        {
            m_counter--;
        }
    }
}
