namespace Game.Data;

/// <summary>Whether the trophy game adds data banks to a reward.</summary>
public sealed class DatabanksRewardData
{
    [Member(1)] private bool m_enabled;

    public bool Enabled => m_enabled;
}
