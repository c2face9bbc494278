namespace Game.Battle;

/// <summary>Effects that the rules ask for by what happened; the scene knows what they look like.</summary>
public enum BattleEffect
{
    /// <summary>On a ship that answers a freeze. At most one lives on a ship.</summary>
    FireShield,

    /// <summary>On the attacker who is burnt in return. At most one lives on a ship.</summary>
    FireShieldDamageReturn,

    /// <summary>On the caster who raises a copy of itself.</summary>
    ExecutorPassive,

    /// <summary>On that copy.</summary>
    ExecutorPhantomSpawn,

    /// <summary>On the caster who rebuilds a fallen ally.</summary>
    FrakirPassive,

    /// <summary>The ghostly look of that ally.</summary>
    FrakirPhantom,

    /// <summary>On a boss each time damage feeds its rage aura; the shell comes up only once.</summary>
    BossRage,

    /// <summary>On the holder of a zealot shield at each hit, and on every ally that takes a share, even a deadly one.</summary>
    ZealotShield,

    /// <summary>Where a ship with a breakout virus was destroyed; it stays behind when the wreck goes.</summary>
    KrisDeath,

    /// <summary>The wave that runs from that place.</summary>
    KrisDeathWave,
}

/// <summary>
/// The one door from the rules to everything outside them. This class gives the answers of a battle without a scene;
/// the scene derives from it and puts itself into <see cref="Current"/> while it is open.
/// </summary>
public class BattleHost
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(BattleHost));

    private double m_clock;

    public static BattleHost Current { get; set; } = new();

    /// <summary>Scaled seconds, by which auras run out.</summary>
    public virtual double GameTime => m_clock;

    /// <summary>Server time in whole seconds.</summary>
    public virtual int ServerTime => 0;

    public virtual bool CritsEnabled => true;

    /// <summary>The ships in the player's record; none before it is loaded.</summary>
    public virtual IEnumerable<HeroInstance> OwnedHeroes => PlayerData.WorkingCopy?.HeroCollection.Heroes ?? [];

    public virtual float DefaultDeckPower => PlayerData.WorkingCopy?.HeroCollection.GetDefaultPower() ?? 0;

    public virtual Unit CreateUnit(IUnitInstance instance) => new HeadlessUnit(instance);

    public virtual IBattleInstanceView CreateView(BattleInstance battle) => InstantView.Instance;

    public virtual IView<RoundState> CreateView(Round round) => InstantView.Instance;

    public virtual IView<UseAbilityState> CreateView(UseAbility use) => InstantView.Instance;

    public virtual IUseActionSequenceView CreateView(UseActionSequence sequence) => new AssumedHitsView(sequence);

    public virtual IBattlefieldView CreateView(Battlefield battlefield) => new HeadlessBattlefieldView();

    public virtual ConditionManagerVirtualView CreateView(ConditionManager conditions) => new(conditions);

    public virtual ConditionBaseVirtualView CreateView(ConditionBase condition) => new(condition);

    /// <summary>The aiming cursor of a team that enters the battle, if anybody can aim.</summary>
    public virtual IBattleCursor? CreateCursor(Player player) => null;

    /// <summary>Every battle starts its clock at 0, so a seed gives the same battle whatever was played before.</summary>
    public virtual void OnBattleCreated(BattleInstance battle) => m_clock = 0;

    public virtual void OnStep(float deltaTime) => m_clock += deltaTime;

    public virtual void ShowEffect(Unit unit, BattleEffect effect) { }

    /// <summary>Brings back the background that was dimmed while a ship prepared its ability.</summary>
    public virtual void SphereFadeIn() { }

    /// <summary>Slows time down while the player aims.</summary>
    public virtual void StopTime() { }

    public virtual void RestoreTime() { }

    /// <summary>Drops every request for slow motion.</summary>
    public virtual void EnsureTimeRestore() { }

    /// <summary>Whether a live event shuffles this side's formation in the arena.</summary>
    public virtual bool IsArenaShuffled(BattleSide side) => false;

    /// <summary>The button under which the destroyer's ability is shown.</summary>
    public virtual int GetAbilityIndexForUI(int abilityIndex) => abilityIndex;

    /// <summary>Whether the destroyer's ability fires by itself.</summary>
    public virtual bool IsActivePassive(int abilityIndex) => false;

    /// <summary>Asked in every step in which a destroyer wave is about to begin.</summary>
    public virtual void SelectDestroyerWaveUpgrades(Unit destroyer, int waveIndex) { }

    public virtual void SendEnterToBattle(BattleType type, int waveCount) => s_log.Info($"Entered a {type} battle of {waveCount} waves");

    public virtual void SendFinishWave(BattleInstance battle, long startTimeMs) => s_log.Info($"Finished wave {battle.DefenderIndex}");

    /// <summary>Reports a recovery that would take shield away, and is refused.</summary>
    public virtual void SendRecoverValueIsLessThanZero(RecoverShieldIn request) => s_log.Info($"{request}, Value:{request.Value}");

    /// <summary>Reports a sequence that could not be aimed.</summary>
    public virtual void SendExceptionInUseActionSequence(Exception exception, Round round, Unit caster, int abilityId) =>
        s_log.Info($"Exception in a sequence: {exception.Message}, round {round.Number}, {caster.Name}, ability {abilityId}");

    /// <summary>Reports something that should not happen but does not stop the battle.</summary>
    public virtual void SendGameError(string name, string details) => s_log.Info($"{name}: {details}");
}
