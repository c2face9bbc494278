namespace Game.Foundation;

/// <summary>A battle is entered.</summary>
public sealed class BeginBattleEvent(BattleType battleType, Challenge.Mode challengeMode) : GameEventBase
{
    public BattleType BattleType { get; } = battleType;
    public Challenge.Mode ChallengeMode { get; } = challengeMode;
}

/// <summary>An arena battle has been settled.</summary>
public sealed class ArenaBattleEvent(BattleEndType result) : GameEventBase
{
    public BattleEndType Result { get; } = result;
}

/// <summary>A battle against the clan boss starts.</summary>
public sealed class ClanBossBattleEvent : GameEventBase;

/// <summary>A battle against the clan boss has been settled.</summary>
public sealed class ClanBossAddDamageEvent(BattleEndType result, long damage) : GameEventBase
{
    public BattleEndType Result { get; } = result;
    public long Damage { get; } = damage;
}

/// <summary>A battle of the clan war has been settled.</summary>
public sealed class ClanWarBattleEvent(BattleEndType result) : GameEventBase
{
    public BattleEndType Result { get; } = result;
}

/// <summary>A stage of the crusade has been fought or raided.</summary>
public sealed class CrusadeBattleEvent(int waveNumber, BattleEndType result) : GameEventBase
{
    public int WaveNumber { get; } = waveNumber;
    public BattleEndType Result { get; } = result;
}

/// <summary>A destroyer run starts.</summary>
public sealed class DestroyerBattleEvent : GameEventBase;

/// <summary>A wave of a destroyer run is beaten.</summary>
public sealed class PassDestroyerWaveEvent : GameEventBase;

/// <summary>A fight in the grand arena has been settled.</summary>
public sealed class GrandArenaBattleEvent(GrandArenaState.ResultType result) : GameEventBase
{
    public GrandArenaState.ResultType Result { get; } = result;
}

/// <summary>A battle against an event boss that can't die has been settled.</summary>
public sealed class ImmortalEventBossBattleEvent(int eventId, int damage) : GameEventBase
{
    public int EventId { get; } = eventId;
    public int Damage { get; } = damage;
}

/// <summary>A battle against another player's profile fleet has been settled.</summary>
public sealed class ProfileBattleEvent(BattleEndType result) : GameEventBase
{
    public BattleEndType Result { get; } = result;
}

/// <summary>A battle against the titan starts.</summary>
public sealed class TitanBattleEvent : GameEventBase;

/// <summary>A battle against the titan has been settled.</summary>
public sealed class TitanBattleFinishedEvent(long battleDamage) : GameEventBase
{
    public long BattleDamage { get; } = battleDamage;
}
