namespace Game.Scene;

/// <summary>What burns beside the fleet has no engines: it falls behind when the fleet flies on to its next wave.</summary>
public sealed class LeftBehind : Component
{
    /// <summary>In the field's own directions, by the second.</summary>
    [Serialize] private Vector3 m_acceleration;

    private Vector3 m_speed;

    protected override void OnEnable() => m_speed = Vector3.zero;

    protected override void OnFrame()
    {
        if (ArenaMain.Current?.Instance is { State: BattleInstanceState.RoundPreload })
            m_speed += m_acceleration * Time.delta;

        if (m_speed != Vector3.zero)
            transform.position += m_speed * Time.delta;
    }
}
