namespace Game.Worlds;

/// <summary>Halts the animations of its object with the map.</summary>
public sealed class AnimationPause : Component, ISpaceAdventurePauseSupport
{
    [Serialize] private List<Animator> m_animators = [];
    [Serialize] private List<ClipPlayer> m_animations = [];

    /// <summary>How fast each animator runs when it isn't halted; empty until that was recorded.</summary>
    private List<float> m_speeds = [];

    public bool OnPause { get; private set; }
    public bool NoAnimatorsAssigned => m_animators.Count == 0;
    public bool NoAnimationsAssigned => m_animations.Count == 0;

    /// <summary>Finds what is to be halted; without any it removes itself.</summary>
    public void TryInitialize()
    {
        m_animators = All<Animator>(inactive: true);
        m_animations = All<ClipPlayer>(inactive: true);
        if (NoAnimatorsAssigned && NoAnimationsAssigned)
            Destroy(this);
        else
            RecordSpeeds();
    }

    public void Pause()
    {
        m_animators.ForEach(static animator => animator.speed = 0);
        m_animations.ForEach(static player => player.speed = 0);
        OnPause = true;
    }

    public void Unpause()
    {
        for (int i = 0; i < m_speeds.Count; i++)
            m_animators[i].speed = m_speeds[i];
        m_animations.ForEach(static player => player.speed = 1);
        OnPause = false;
    }

    protected override void OnWake() => RecordSpeeds();

    private void RecordSpeeds() => m_speeds = m_animators.ConvertAll(static animator => animator.speed);
}
