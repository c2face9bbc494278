/*
 * Leads the player from a battle quest to the place where its battles are fought. BeginTransition
 * calls StartTransition when the quest names no destination of its own. Most conditions switch the
 * lobby to a fixed slot, while CompleteChallengeCondition picks the slot by its mode.
 * BeginBattleOfTypeCondition goes past the lobby slots and opens a window or starts a game state
 * by battle type.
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
    /// A Mode other than these two leaves the lobby as it is.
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
    /// There is no default case, so a battle type that isn't listed, or a challenge in another
    /// mode, leads nowhere and raises no error.
    /// </summary>
    public override void StartTransition()
    {
        switch (BattleType)
        {
            case BattleType.Campaign_Mission:
                GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.LastUnlockedMission);
                break;
            case BattleType.Crusade:
                // The mode is set before the map's state starts. Without a CrusadeService instance
                // the assignment is skipped, but the map still starts.
                CrusadeService.Instance?.CurrentMode = CrusadeService.Mode.Normal;
                GameStateTransitionTask.Start(GameState.CrusadeMap);
                break;
            case BattleType.Challenge when ChallengeMode == Challenge.Mode.Challenge:
                Push<ChallengeListWindow>();
                break;
            case BattleType.Challenge when ChallengeMode == Challenge.Mode.ShipGraveyard:
                Push<ShipGraveyardWindow>();
                break;
            // This guarded case has to stay above the plain Arena case, which takes what is left:
            // a shift of 0 opens the arena, 1 or more shows the message.
            case BattleType.Arena when PlayerData.Current.DebugTimeShift < 1:
                Push<SelectArenaWindow>();
                break;
            case BattleType.Arena:
                ModalWindowManager.Instance.AddModalTask<MessageWindow>(
                    window => window.Text = "You can't play in the Arena with the debug time.\nRestart the game first!");
                break;
            case BattleType.Titan:
                Push<TitanWindow>();
                break;
            case BattleType.GrandArena:
                // The window gets a new context through the onShow callback of Push.
                Push<GrandArenaWindow>(window => window.CurrentContext = new GrandArenaWindow.Context());
                break;
            // Both clan battle types share one window, which isn't told which of them the quest
            // wants.
            case BattleType.ClanBoss or BattleType.ClanWar:
                Push<ClanWindow>();
                break;
            case BattleType.Destroyer:
                GameStateTransitionTask.Start(GameState.Destroyer);
                break;
        }
    }
}
