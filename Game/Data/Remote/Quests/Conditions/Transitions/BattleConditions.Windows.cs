/*
 * Leads from battle quests to their pages by way of StartTransition, which BeginTransition calls
 * when the quest names no destination. Most conditions know their lobby slot beforehand and switch
 * straight to it. BeginBattleOfTypeCondition leaves the choice to the mode object of its battle
 * type.
 */
namespace Game.Data;

public sealed partial class BattleInCrusadeCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Crusade);
}

public sealed partial class BattleInArenaCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Arena);
}

public sealed partial class CompleteChallengeCondition
{
    /// <summary>
    /// Only these two modes have a slot here; with another one the call does nothing.
    /// </summary>
    public override void StartTransition()
    {
        if (Mode == Challenge.Mode.ShipGraveyard)
            LobbyWindow.SwitchToMode(LobbySlotType.ShipGraveyard);
        else if (Mode == Challenge.Mode.Challenge)
            LobbyWindow.SwitchToMode(LobbySlotType.Challenge);
    }
}

public sealed partial class BattleWithTitanCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Boss);
}

public sealed partial class BattleInGrandArenaCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.GrandArena);
}

public sealed partial class BattleInClanBossCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Clans);
}

public sealed partial class ToDamageClanBossCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Clans);
}

public sealed partial class UseDestroyerAttemptsCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Destroyer);
}

public sealed partial class PassDestroyerWaveCondition
{
    public override void StartTransition() => LobbyWindow.SwitchToMode(LobbySlotType.Destroyer);
}

public sealed partial class BeginBattleOfTypeCondition
{
    /// <summary>
    /// ChallengeMode is passed along for every battle type, not just for challenges, so a new type
    /// needs no branch here.
    /// </summary>
    public override void StartTransition() => BattleCore.GetMode(BattleType).Look.OpenPage(ChallengeMode);
}
