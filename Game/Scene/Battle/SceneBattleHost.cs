/*
 * Connects the battle rules to the scene by overriding what the host asks for: units and views are
 * made here, while clocks, time effects, event checks and reports are passed on to the classes
 * that own them. Nearly every member is a single forward without state. The exception is the offer
 * of wave upgrades, which remembers its last request so that repeated calls open the choice once.
 */
namespace Game.Scene;

/// <summary>The scene's answers to the rules: ships with bodies, views that take their time, the game's clocks.</summary>
public sealed partial class SceneBattleHost : BattleHost
{
    /// <summary>
    /// Holds only the latest pair, starting as no destroyer and wave 0. A request for another
    /// destroyer or wave replaces it, so returning to an earlier pair would offer that one again.
    /// </summary>
    private (Unit? Destroyer, int Wave) m_offered;

    public override int ServerTime => TimeManager.CurrentTimeGMT0;
    public override bool CritsEnabled => ArenaMain.CritsEnabled;

    public override Unit CreateUnit(IUnitInstance instance) => new Ship(instance);

    public override IBattleInstanceView CreateView(BattleInstance battle) => new BattleInstanceView(battle);

    public override IView<RoundState> CreateView(Round round) => new RoundView();

    public override IBattlefieldView CreateView(Battlefield battlefield)
    {
        // CreateEffect gives null only when there is no template, so the exception points at an
        // unset field in the settings and not at a failed copy.
        if (BattleSettings.CreateEffect(BattleSettings.Instance.BattlefieldView, null) is not { } view)
            throw new InvalidOperationException("The battle settings name no battlefield");

        view.InitAnimatorEvents(battlefield);
        return view;
    }

    public override void SphereFadeIn() => BattleScene.Instance?.SphereFadeIn();

    public override void StopTime() => TimeScaleManager.StopTime(1);

    public override void RestoreTime() => TimeScaleManager.EndNewestSlowMotion();

    public override void EnsureTimeRestore() => TimeScaleManager.EndSlowMotion();

    /// <summary>
    /// Each side has its own activity; a side other than Agressor is answered with the enemy's.
    /// </summary>
    public override bool IsArenaShuffled(BattleSide side) =>
        GameplayEvents.HasEventsWithActivity(side == BattleSide.Agressor ? EventActivity.ArenaShufflePlayer
            : EventActivity.ArenaShuffleEnemy);

    public override int GetAbilityIndexForUI(int abilityIndex) => PlayerData.Current.Destroyer.GetAbilityIndexForUI(abilityIndex);

    public override bool IsActivePassive(int abilityIndex) =>
        PlayerData.Current.Destroyer.IsActivePassive(abilityIndex, forUI: false);

    public override void SelectDestroyerWaveUpgrades(Unit destroyer, int waveIndex)
    {
        // The battle asks at every step of a wave's beginning.
        if (m_offered == (destroyer, waveIndex))
            return;

        // Remembered before the lookup, so a wave without upgrades is settled by its first call
        // too. An index outside the list yields no entry: with 3 entries, waveIndex 3 opens
        // nothing and raises no error.
        m_offered = (destroyer, waveIndex);
        if (DestroyerStorage.Const.Waves.ElementAtOrDefault(waveIndex) is { upgrades.Count: > 0 })
            UIHelper.SelectDestroyerWaveUpgrades(destroyer, waveIndex);
    }

    public override void SendEnterToBattle(BattleType type, int waveCount) => EventManager.SendEnterToBattle(type, waveCount);

    public override void SendFinishWave(BattleInstance battle, long startTimeMs) => EventManager.SendFinishWave(battle, startTimeMs);

    /// <summary>
    /// A missing caster, target or body is sent as a null name, so the report itself does not fail
    /// on it.
    /// </summary>
    public override void SendRecoverValueIsLessThanZero(RecoverShieldIn request) => EventManager.SendRecoverValueIsLessThanZero(
        request.Value, request.Caster?.Body?.name, request.Target?.Body?.name, $"{request.Cause}");

    public override void SendExceptionInUseActionSequence(Exception exception, Round round, Unit caster, int abilityId) =>
        EventManager.SendExceptionInUseActionSequence(exception.ToString(), round.Number, caster.Name, abilityId);

    public override void SendGameError(string name, string details) => EventManager.SendGameError(name, details);
}
