namespace Game.Battle;

/// <summary>
/// How the battles of a mode look and sound, which its rules need not know. A mode overrides what is different with it, and this class
/// is the look of all others.
/// </summary>
public class BattleLook
{
    public static BattleLook Default { get; } = new();

    public virtual string SceneName => InitializeGameStateTask.SceneName_Battle_Campaign_01;
    public virtual MusicType Music => MusicType.Battle_01;

    /// <summary>A victory is heard only when its window opens, since a titan takes long to die.</summary>
    public virtual bool KeepsMusicInVictory => false;

    /// <summary>The battlefield's clip with which the fleets fly in, and the sound to it.</summary>
    public virtual (string Animation, SoundPrefabType Sound) Intro => (BattlefieldView.INTRO, SoundPrefabType.BattleIntro);

    /// <summary>The enemy is heard before he is seen.</summary>
    public virtual bool BeginsWithBossCall => false;

    /// <summary>The battle is built behind a window that is still open, and begins when that says so.</summary>
    public virtual bool WaitsForWindow => false;

    /// <summary>What the top of the HUD tells of this battle.</summary>
    public virtual BattleHeaderContent CreateHeader(BattleInstance battle) => new(battle);

    /// <summary>Leads the player to where such a battle is begun, as a quest does that asks for one.</summary>
    /// <param name="kind">Of the challenges, which have a page for each.</param>
    public virtual void OpenPage(Challenge.Mode kind) { }

    public virtual ResultWindow AfterVictory(BattleResult result) =>
        ResultWindow.Of<VictoryDebriefingWindow>(BattleCore.OnShowVictoryDebriefing);

    public virtual ResultWindow AfterDefeat(BattleResult result) =>
        ResultWindow.Of<DefeatDebriefingWindow>(BattleCore.OnShowDefeatDebriefing);

    /// <summary>Says what counts of a battle that was given up, if anything does. No page follows it.</summary>
    public virtual void AfterQuit(BattleResult result) { }
}
