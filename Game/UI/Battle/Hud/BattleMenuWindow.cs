namespace Game.UI;

/// <summary>The whole pause menu, from which a battle can also be started again or given up.</summary>
public sealed class BattleMenuWindow : TutorialBattleMenuWindow
{
    [Serialize] private UIButton2 m_quitButton = null!;
    [Serialize] private UIButton2 m_restartButton = null!;

    /// <summary>Where a battle costs a try or counts against others, it can't be taken back.</summary>
    public static bool CanRestart(BattleType type) => type is not (BattleType.Arena or BattleType.Titan or BattleType.GrandArena
        or BattleType.ClanBoss or BattleType.ClanWar or BattleType.Destroyer or BattleType.ImmortalBoss);

    protected override void OnInit()
    {
        base.OnInit();
        m_restartButton.OnAction = () =>
        {
            Hide();
            BattleCore.ArenaMain?.Restart(false);
        };
        m_quitButton.OnAction = () =>
        {
            BattleCore.BattleInstance?.BattleQuit = true;
            Hide();
        };
    }

    protected override void OnFill()
    {
        base.OnFill();
        BattleInstance? battle = BattleCore.BattleInstance;
        m_quitButton.isEnabled = battle?.Round.State == RoundState.Run;
        m_restartButton.isEnabled = m_quitButton.isEnabled && CanRestart(battle!.Type);
    }
}
