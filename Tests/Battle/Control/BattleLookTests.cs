/*
 * Checks the scene, the music and the HUD header that belong to a kind of battle. Begin enters a
 * battle of two waves, boss first, starts it, and lets the look of its mode create the header.
 * Scene and music are then asked for without an argument, so they depend on the battle that is
 * current at that moment. Describe turns the header into a short phrase that the test cases can
 * name.
 */
namespace Tests;

/// <summary>What each kind of battle is given by whoever asks: the scene that loads, the music, and the top of the HUD.</summary>
public sealed class BattleLookTests : ModeTest
{
    private const string FIRST_SCENE = "battle_scene_episode_01-03";
    private const string WAVE = "AbilityPanel_Wave 1 of 2";

    /// <summary>
    /// Set by Begin, and needed only by a test that goes on to finish the battle.
    /// </summary>
    private HeadlessBattleDriver? m_driver;

    [TestCase(BattleType.Custom, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Campaign_Mission, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Mine, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Space, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Inferno, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Dreadnought, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Crusade, "battle_scene_crusade01", MusicType.Battle_Crusade, "the stage of the run")]
    [TestCase(BattleType.Challenge, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    [TestCase(BattleType.Arena, "battle_scene_arena", MusicType.Battle_01, "nothing, until the server tells, and the time left")]
    [TestCase(BattleType.Titan, "battle_scene_alien", MusicType.Battle_Boss, "the boss")]
    [TestCase(BattleType.GrandArena, "battle_scene_arena", MusicType.Battle_01, "nothing, until the server tells")]
    [TestCase(BattleType.ClanBoss, "battle_scene_02", MusicType.Battle_Boss, "the boss")]
    [TestCase(BattleType.ClanWar, "battle_scene_02", MusicType.Battle_Boss, WAVE)]
    [TestCase(BattleType.Destroyer, "battle_scene_destroyer", MusicType.Battle_Destroyer, "AbilityPanel_Wave 31 of 32")]
    [TestCase(BattleType.ImmortalBoss, FIRST_SCENE, MusicType.Battle_01, "the boss, in a panel")]
    [TestCase(BattleType.ProfileDefense, FIRST_SCENE, MusicType.Battle_01, WAVE)]
    public void EveryBattleHasItsSceneMusicAndHeader(BattleType type, string scene, MusicType music, string header)
    {
        // Has to be set before the header is made. Level 3 puts 30 waves before the two of this
        // battle, so the first shows as 31 of 32.
        Me.Destroyer.GlobalWaveLevel = 3;
        BattleHeaderContent content = Begin(type);

        Assert.That(InitializeGameStateTask.GetBattleSceneName(), Is.EqualTo(scene));
        Assert.That(MusicManager.GetMusicType(GameState.Battle), Is.EqualTo(music));
        Assert.That(Describe(content), Is.EqualTo(header));
    }

    [Test]
    public void AnEventCrusadeIsFoughtElsewhere()
    {
        // The mode of the crusade decides here, not the battle type: the same type has a scene of
        // its own when the mode is not Event.
        Me.CrusadeService.CurrentMode = CrusadeService.Mode.Event;
        Begin(BattleType.Crusade);
        Assert.That(InitializeGameStateTask.GetBattleSceneName(), Is.EqualTo(FIRST_SCENE));
    }

    [Test]
    public void ACrusadeNamesTheStageThatWasFoughtUntilTheBattleIsLeft()
    {
        var texts = new Dictionary<string, string> { ["AbilityPanel_WaveArena"] = "{0}/{1}" };
        Records.Fill(TextStorage.Instance, new { m_commonTexts = texts });
        BattleHeaderContent header = Begin(BattleType.Crusade);
        // Read before the battle ends, so that the text during and after the fight can be
        // compared.
        string? fought = header.Wave.Text;

        m_driver!.Finish(battle => BattleEndCommands.SinkWave(battle, BattleSide.Defender));
        CrusadeBase run = Me.CrusadeService.GetCurrentInstance()!;
        run.CurrentStage++;

        // The last value proves that the run has moved on to stage 2. Without it, an unchanged
        // header would prove nothing.
        Assert.That((fought, header.Wave.Text, run.LabelWave[0]), Is.EqualTo(("1/0", "1/0", '2')));
    }

    private BattleHeaderContent Begin(BattleType type)
    {
        // Custom is not wrapped, as a battle of that type needs no entry in Modes.
        if (type != BattleType.Custom)
            BattleCore.Modes[type] = new UnpaidMode(BattleCore.Modes[type]);
        Player fleet = BattleCore.CreateAgressor(HeroDeckType.Campaign);
        // The boss comes first because headers that name a boss are checked at the first wave; two
        // waves give the "1 of 2".
        List<Player> waves = UnitHelper.CreatePlayers([TestData.Wave(TestData.BOSS), TestData.Wave(TestData.SNAG)]);
        Assert.That(BattleCore.Enter([fleet], waves, type, battleActions: new ImmortalEventBossState()), Is.True);
        m_driver = HeadlessBattleDriver.Start();
        return BattleCore.GetMode(type).Look.CreateHeader(BattleCore.BattleInstance!);
    }

    private static string Describe(BattleHeaderContent header)
    {
        // The order matters: a header with a boss counts as one even if it has a wave too, and a
        // wave with a key is shown by that key before its text is looked at. The last arm means
        // that neither is known yet.
        string text = header switch
        {
            { Boss.Data.Id: TestData.BOSS } => "the boss",
            { Wave.Key: { } key } => $"{key} {header.Wave.Number} of {header.Wave.Count}",
            { Wave.Text: not null } => "the stage of the run",
            _ => "nothing, until the server tells",
        };
        return text + (header.HasOwnPanel ? ", in a panel" : "") + (header.Countdown is null ? "" : ", and the time left");
    }
}
