namespace Game.Data;

/// <summary>Battles of one type, from the moment that they begin.</summary>
public sealed partial class BeginBattleOfTypeCondition : BaseCondition
{
    [Member(1), Key("battle_type")] public BattleType BattleType { get; set; }

    /// <summary>Tells challenges from wrecks; Null counts both.</summary>
    [Member(2), Key("challenge_mode")] public Challenge.Mode ChallengeMode { get; set; }

    public override string DefaultIcon => @"questicones\quest_clanboss";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is BeginBattleEvent begun && begun.BattleType == BattleType &&
        (BattleType != BattleType.Challenge || ChallengeMode == Challenge.Mode.Null || ChallengeMode == begun.ChallengeMode));
}
