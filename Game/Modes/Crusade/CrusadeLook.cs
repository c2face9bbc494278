namespace Game.Modes;

/// <summary>How the battles of a crusade look and sound.</summary>
public sealed class CrusadeLook : BattleLook
{
    public override string SceneName => CrusadeService.Instance?.CurrentMode == CrusadeService.Mode.Event
        ? InitializeGameStateTask.SceneName_Battle_Campaign_01 : InitializeGameStateTask.SceneName_BattleCrusade01;

    public override MusicType Music => MusicType.Battle_Crusade;

    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override void OpenPage(Challenge.Mode kind)
    {
        // The page of an event's run would come back as that of the regular one. The player chooses again instead.
        if (CrusadeService.Instance?.CurrentMode == CrusadeService.Mode.Event)
            WindowStack.SaveWindowStack(GameState.CrusadeMap, tasks: null, withIgnore: false);
        CrusadeService.Instance?.CurrentMode = CrusadeService.Mode.Normal;
        GameStateTransitionTask.Start(GameState.CrusadeMap);
    }

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<CrusadeDebriefingWindow>();

    /// <summary>Names the stage of the run instead of a wave.</summary>
    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        private readonly CrusadeBase? m_run = CrusadeService.Instance?.GetCurrentInstance();
        private string? m_stage;

        public override WaveText Wave
        {
            get
            {
                // The run has moved on to its next stage by the time the last ship falls.
                if (m_stage is null || Battle.State is not (BattleInstanceState.RoundEnd or BattleInstanceState.BattleEnd
                    or BattleInstanceState.IdleEnd))
                    m_stage = m_run?.LabelWave ?? "";
                return new WaveText(null, 0, 0, m_stage);
            }
        }
    }
}
