/*
 * Supplies the titan battle's scene, music, header and windows by overriding the members of
 * BattleLook; victory and defeat open the same debriefing window, and only a victory switches it
 * to the titan's death.
 */
namespace Game.Modes;

/// <summary>How the battle against the titan looks and sounds.</summary>
public sealed class TitanLook : BattleLook
{
    public override string SceneName => InitializeGameStateTask.SceneName_Titan;
    public override MusicType Music => MusicType.Battle_Boss;
    public override bool KeepsMusicInVictory => true;
    public override bool BeginsWithBossCall => true;

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override void OpenPage(Challenge.Mode kind) => WindowStack.Create().Push<TitanWindow>();

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<DebriefingWindow_Titan>().AfterTitanDeath();

    public override ResultWindow AfterDefeat(BattleResult result) => ResultWindow.Of<DebriefingWindow_Titan>();

    public override void AfterQuit(BattleResult result) =>
        GivenUpBattle.Tell(result, "GivenUpBattle_Damage", result.DamageDealtInBattle());

    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        /// <summary>
        /// Read once, when the header is made, so later changes to the side don't show; null if the
        /// defending side is empty.
        /// </summary>
        public override Unit? Boss { get; } = battle.Defender.Units.FirstOrDefault();
    }
}
