/*
 * Supplies the scene, sounds, header and closing windows for destroyer battles. DestroyerState's
 * battle mode keeps a single instance, so what belongs to one battle lives in the Header made for
 * it. Progress is read from DefenderIndex, the number of waves already passed while the current
 * one is fought.
 */
namespace Game.Modes;

/// <summary>How the battles of the one great ship look and sound.</summary>
public sealed class DestroyerLook : BattleLook
{
    /// <summary>
    /// DestroyerState counts its record by Const.CycleSize, so the header agrees with the record
    /// only while both numbers are equal.
    /// </summary>
    private const int WAVES_PER_RUN = 10;
    private const float DEATH_TIME = 2;

    public override string SceneName => InitializeGameStateTask.SceneName_Destroyer;
    public override MusicType Music => MusicType.Battle_Destroyer;

    public override (string Animation, SoundPrefabType Sound) Intro =>
        (BattlefieldView.INTRO_DESTROYER, SoundPrefabType.DestroyerBattleIntro);

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override void OpenPage(Challenge.Mode kind) => GameStateTransitionTask.Start(GameState.Destroyer);

    public override ResultWindow AfterVictory(BattleResult result) => AfterWaves(result, lastIsWon: true);

    public override ResultWindow AfterDefeat(BattleResult result) =>
        AfterWaves(result, lastIsWon: false) with { Wait = DEATH_TIME, Music = MusicType.Battle_Defeat };

    public override void AfterQuit(BattleResult result) =>
        GivenUpBattle.Tell(result, "GivenUpBattle_Waves", result.BattleInstance?.DefenderIndex ?? 0);

    private static ResultWindow AfterWaves(BattleResult result, bool lastIsWon) => ResultWindow.Of<DestroyerDebriefingWindow>(window =>
    {
        BattleCore.SetUpDebriefing(window);
        // A run lost at index 4 shows 4 waves; one won at index 9 shows 10, as the last wave
        // counts too.
        window.WavesCompleted = (result.BattleInstance?.DefenderIndex ?? 0) + (lastIsWon ? 1 : 0);
    });

    /// <summary>Counts on from the waves of the runs that were won before.</summary>
    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        /// <summary>
        /// Read once, so a level gained when the battle is won doesn't shift this header. After two
        /// won runs, index 2 of 10 waves shows 23 and 30.
        /// </summary>
        private readonly int m_wavesBefore = (PlayerData.WorkingCopy?.Destroyer.GlobalWaveLevel ?? 0) * WAVES_PER_RUN;

        public override Unit? Destroyer => Battle.Agressor.GetDestroyerUnit();

        public override WaveText Wave =>
            new("AbilityPanel_Wave", m_wavesBefore + Battle.DefenderIndex + 1, m_wavesBefore + Battle.DefenderCount);
    }
}
