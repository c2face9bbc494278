namespace Game.Core;

/// <summary>Which layout of the battle HUD the player uses. A new player gets the new one; an older record is asked once.</summary>
public sealed partial class BattleHudUIState
{
    [Member(0), Key("new_battle_hud_ui")] public bool NewBattleHudUI { get; set; }
    [Member(1), Key("player_notified")] public bool PlayerNotified { get; set; }
}
