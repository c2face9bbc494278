/*
 * Turns battle events into quest progress. A condition is offered a game event and tests its type,
 * in some cases also its result or mode, then answers with what that event adds to the count. The
 * answer is 0 or 1 by way of Once, except for damage to the clan's boss, which adds an amount.
 * Nothing is remembered between calls, so the same event offered twice would count twice.
 */
namespace Game.Data;

/// <summary>Won stages of the crusade.</summary>
public sealed partial class BattleInCrusadeCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_crusade_icon";

    /// <summary>
    /// The type and the result are tested in one pattern, which null also fails, so a lost stage,
    /// another kind of event and no event at all add 0.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(e is CrusadeBattleEvent { Result: BattleEndType.Victory });
}

/// <summary>Won arena battles, whatever <see cref="Result"/> says.</summary>
public sealed partial class BattleInArenaCondition : BaseCondition
{
    [Member(11), Key("result")] public BattleResultTypeFlags Result { get; set; } = BattleResultTypeFlags.Any;

    public override string DefaultIcon => @"questicones\quest_win_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is ArenaBattleEvent { Result: BattleEndType.Victory });
}

/// <summary>Battles of the clan war, won or lost.</summary>
public sealed class BattleInClanWarCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_win_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is ClanWarBattleEvent);
}

/// <summary>Won challenges or wrecks.</summary>
public sealed partial class CompleteChallengeCondition : BaseCondition
{
    [Member(15), Key("mode")] public Challenge.Mode Mode { get; set; } = Challenge.Mode.Challenge;

    public override string DefaultIcon => @"questicones\quest_pirate_icon";

    /// <summary>
    /// The event's own result is not looked at; its arrival is enough. The modes must be equal, and
    /// Null is compared like the other values here, whereas in BeginBattleOfTypeCondition it counts
    /// both.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(e is ChallengeCompletedEvent completed && completed.Mode == Mode);
}

/// <summary>Battles against the titan.</summary>
public sealed partial class BattleWithTitanCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_win_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is TitanBattleEvent);
}

/// <summary>Battles in the grand arena, won or lost.</summary>
public sealed partial class BattleInGrandArenaCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_win_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is GrandArenaBattleEvent);
}

/// <summary>Battles against the clan's boss.</summary>
public sealed partial class BattleInClanBossCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_win_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is ClanBossBattleEvent);
}

/// <summary>What battles take from the clan's boss.</summary>
public sealed partial class ToDamageClanBossCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_alienboss_icon";

    /// <summary>
    /// One hit adds at most int.MaxValue: damage of 3,000,000,000 counts as 2,147,483,647. The cap
    /// is per event, not for the sum over several hits.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => e is ClanBossAddDamageEvent hit ? Math.Min(hit.Damage, int.MaxValue) : 0;
}

/// <summary>Runs of the destroyer.</summary>
public sealed partial class UseDestroyerAttemptsCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_destroyer_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is DestroyerBattleEvent);
}

/// <summary>Waves that the destroyer has beaten.</summary>
public sealed partial class PassDestroyerWaveCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_pass_destroyer_wave_icon";

    /// <summary>
    /// One event is one wave, so a quest with a target of 5 needs five of these events, whether
    /// they come from one run or several.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(e is PassDestroyerWaveEvent);
}
