namespace Game.Modes;

/// <summary>A battle of the game that is fought on the bare rules: for trials, for scripts and by simulated players.</summary>
internal static class BareBattle
{
    /// <summary>Seconds after which a wave of the entered battle is lost, as in the scene.</summary>
    public static int RoundDuration => BattleSettings.Instance.GetMaxRoundDuration(BattleCore.Type);

    /// <summary>Starts the battle that has been entered.</summary>
    public static HeadlessBattleDriver Start() => HeadlessBattleDriver.Start(RoundDuration)!;

    /// <summary>The result window has been asked for, and would open when its battle is gone.</summary>
    public static void Leave()
    {
        WindowStack.DestroyWindowStack();
        BattleCore.Shutdown();
    }

    /// <summary>Nobody is there to close what the game would tell the player.</summary>
    public static void DropPopUps() => ModalWindowManager.Instance.RemoveAllTasks();
}
