namespace Game.UI;

/// <summary>The whole pause menu, from which a battle can also be started again or given up.</summary>
public sealed class BattleMenuWindow : TutorialBattleMenuWindow
{
    [Serialize] private UIButton2 m_quitButton = null!;
    [Serialize] private UIButton2 m_restartButton = null!;

    /// <summary>Says when the player can give up again.</summary>
    [Serialize] private SceneObject m_quitNote = null!;

    protected override void OnInit()
    {
        base.OnInit();
        m_restartButton.OnAction = () =>
        {
            Hide();
            BattleCore.ArenaMain?.Restart(false);
        };
        m_quitButton.OnAction = () => GiveUp(BattleCore.GetMode(BattleCore.Type).GiveUpQuestion, () =>
        {
            BattleCore.BattleInstance?.BattleQuit = true;
            Hide();
        });
    }

    protected override void OnFill()
    {
        base.OnFill();
        BattleInstance? battle = BattleCore.BattleInstance;
        m_quitButton.isEnabled = battle?.Round.State == RoundState.Run;
        m_quitNote.SetActive(!m_quitButton.isEnabled && battle is { GoesOn: true });
        m_restartButton.isEnabled = m_quitButton.isEnabled && BattleCore.GetMode(battle!.Type).CanRestart;
    }
}
