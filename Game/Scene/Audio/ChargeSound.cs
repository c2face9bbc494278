namespace Game.Scene;

/// <summary>The sound of a charge, one source for each of its stages.</summary>
public sealed class ChargeSound : Component
{
    [Serialize] private List<AudioSourceEx?> m_states = [];
    [Serialize] private float m_fadeTime = 1;

    private AudioSourceEx? m_activeStage;
    private bool m_deactivated;

    public enum ChargeState { Start = 0, End = 1 }

    /// <summary>Starts a stage; the one before it goes on. Without a stage for the end, the sound fades out.</summary>
    public void OnState(ChargeState state)
    {
        if (m_deactivated)
            return;

        if (m_states.ElementAtOrDefault((int)state).Alive() is { } stage)
        {
            stage.obj.SetActive(true);
            stage.Play();
            m_activeStage = stage;
        }
        else if (state == ChargeState.End || m_states.Count == 0)
        {
            Deactivate();
        }
    }

    public void Deactivate()
    {
        if (!m_deactivated)
            Destroy(obj, m_fadeTime);

        m_deactivated = true;
    }

    protected override void OnEnable() => m_states.ForEach(stage => stage.Alive()?.obj.SetActive(false));

    protected override void OnFrame()
    {
        if (m_deactivated && m_activeStage.Alive()?.Source is { } source)
            source.volume = Mathf.MoveTowards(source.volume, 0, Time.delta / m_fadeTime);
    }
}
