/*
 * Gives the clan boss battle its scene, music and header, and chooses what follows: a debriefing
 * window after victory or defeat, a message with the damage dealt after quitting. ClanBossState's
 * battle mode keeps one instance for its battles, so nothing about a single battle is stored here.
 */
namespace Game.Modes;

/// <summary>How the battle against the clan's boss looks and sounds.</summary>
public sealed class ClanBossLook : BattleLook
{
    public override string SceneName => InitializeGameStateTask.SceneName_ClanBoss;
    public override MusicType Music => MusicType.Battle_Boss;
    public override bool KeepsMusicInVictory => true;

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    /// <summary>
    /// The kind is ignored, as it only tells challenges apart.
    /// </summary>
    public override void OpenPage(Challenge.Mode kind) => WindowStack.Create().Push<ClanWindow>();

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<DebriefingWindow_ClanBoss>().AfterBossDeath(result);

    public override ResultWindow AfterDefeat(BattleResult result) => ResultWindow.Of<DebriefingWindow_ClanBoss>();

    public override void AfterQuit(BattleResult result) =>
        GivenUpBattle.Tell(result, "GivenUpBattle_Damage", result.DamageDealtInBattle());

    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        /// <summary>
        /// Looked up once, when the header is created.
        /// </summary>
        public override Unit? Boss { get; } = battle.GetBossUnit();
    }
}
