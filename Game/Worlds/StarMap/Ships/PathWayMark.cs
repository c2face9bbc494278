namespace Game.Worlds;

/// <summary>The mark at the place to which the player's ship flies.</summary>
public sealed class PathWayMark : Component
{
    private const string s_state_on = "mark_on", s_state_off = "mark_off", s_state_finish = "mark_finish";

    [Serialize] private Animator m_animator = null!;

    /// <summary>It plays one of its endings.</summary>
    public bool IsEnds { get; private set; }

    public void TurnOn()
    {
        obj.SetActive(true);
        StopRoutines();
        m_animator.Play(s_state_on);
    }

    public void HardOff()
    {
        StopRoutines();
        obj.SetActive(false);
        IsEnds = false;
    }

    /// <summary>The ship was stopped on its way.</summary>
    public void TurnOff() => End(s_state_off);

    /// <summary>The ship arrives.</summary>
    public void Finish() => End(s_state_finish);

    private void End(string state)
    {
        obj.SetActive(true);
        StopRoutines();
        StartRoutine(Ending(state));
    }

    private IEnumerator Ending(string state)
    {
        IsEnds = true;
        m_animator.Play(state);
        while (m_animator.state is var current && (current.name != state || current.time01 < 1))
            yield return null;

        obj.SetActive(false);
        IsEnds = false;
    }
}
