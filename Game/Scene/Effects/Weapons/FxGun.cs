namespace Game.Scene;

/// <summary>A gun that fires by its own clock at the places of the other side, for as long as the round runs.</summary>
public abstract class FxGun : Component
{
    [Serialize] private List<Transform> m_muzzles = [];
    [Serialize] private AudioSourceEx? m_audioSourcePrefab;

    private float m_time;

    /// <summary>Seconds between two shots. The rules take hits once a frame, so shots that come much faster count as one.</summary>
    public abstract float ShotInterval { get; }

    protected Unit? Instigator { get; set; }
    protected Unit? Target { get; set; }
    protected List<Transform> Muzzles => m_muzzles;

    /// <summary>Null while no round is being fought.</summary>
    protected BattleInstance? ActiveBattle =>
        Instigator?.Player?.BattleInstance is { State: BattleInstanceState.RoundActive } battle ? battle : null;

    protected IReadOnlyList<Unit> LivingEnemies => ActiveBattle?.Battlefield.GetAliveUnits(Instigator!.Side.Opposite()) ?? [];

    /// <summary>Counts this frame, and answers true each time that an interval is full: once a frame at most.</summary>
    protected bool IsDue(float interval)
    {
        m_time += Time.delta;
        if (m_time <= interval)
            return false;

        m_time -= interval;
        return true;
    }

    protected void SkipAhead(float seconds) => m_time = seconds;

    protected void PlayShotSound() => Fx.SpawnUnder(m_audioSourcePrefab, transform);

    /// <summary>The living enemy at a position.</summary>
    protected ShipView? GetTarget(BattlePos position) =>
        ActiveBattle?.Battlefield.GetCell(Instigator!.Side.Opposite(), position).Unit.LiveBody;

    /// <summary>The front and the back ship stand in one lane, so either is taken for the other.</summary>
    protected ShipView? GetTargetInLane(BattlePos position) => GetTarget(position) ?? position switch
    {
        BattlePos.Front => GetTarget(BattlePos.Back),
        BattlePos.Back => GetTarget(BattlePos.Front),
        _ => null,
    };
}
