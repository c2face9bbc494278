/*
 * Supplies the scene, music and windows of a clan war battle; it keeps no state, and OpenPage
 * opens the clan window whatever mode it is given.
 */
namespace Game.Modes;

/// <summary>How a battle between clans looks and sounds.</summary>
public sealed class ClanWarLook : BattleLook
{
    public override string SceneName => InitializeGameStateTask.SceneName_ClanWar;
    public override MusicType Music => MusicType.Battle_Boss;

    public override void OpenPage(Challenge.Mode kind) => WindowStack.Create().Push<ClanWindow>();

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<ClanWarDebriefingWindow>();
}
