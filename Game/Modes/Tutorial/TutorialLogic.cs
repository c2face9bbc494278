// Shell: progress, activation and scripts; every tutorial counts as completed.
namespace Game.Modes;

/// <summary>The player's progress in the tutorials.</summary>
public sealed class TutorialLogic
{
    [Member(2), Key("Enabled")] public bool Enabled { get; set; } = true;

    public SpecialCases Special { get; } = new();

    /// <summary>Its mission has been reached, so it may start.</summary>
    public bool IsActivated(TutorialType type) => IsStarted(type);

    public bool IsStarted(TutorialType type) => false;

    /// <summary>-1 before the tutorial.</summary>
    public int GetStage(TutorialType type) => -1;

    public bool IsCompleted(TutorialType type) => true;

    /// <summary>Begins the lessons that are due in the lobby.</summary>
    public void OnLobbyLoaded()
    {
    }

    public bool IsInProgress(TutorialType type) => IsStarted(type) && !IsCompleted(type);

    /// <summary>The lesson of the first chest takes note of what has dropped.</summary>
    public void OnChestRollDrop(List<SecureItemPack> items)
    {
    }

    public bool IsAnyStarted() => Enum.GetValues<TutorialType>().Any(IsStarted);

    public bool IsAnyInProgress() => Enum.GetValues<TutorialType>().Any(IsInProgress);

    /// <summary>Before a module's slots are shown: the fleet's lesson sees to it that the player has what they need.</summary>
    public void OnSetupModuleWidget(HeroInstance ship, ModuleBase module)
    {
    }

    /// <summary>What a running lesson restricts. It is not saved.</summary>
    public sealed class SpecialCases
    {
        public PredefinedAbility? predefinedAbility;

        /// <summary>The one use of an ability that a lesson allows.</summary>
        public sealed class PredefinedAbility
        {
            public bool click = true, drag = true;
            public BattleSide casterSide = BattleSide.Agressor, targetSide = BattleSide.Defender;
            public BattlePos casterPos, targetPos;
        }
    }

    /// <summary>The player's; without a player, one that has nothing to teach.</summary>
    public static TutorialLogic Current => PlayerData.WorkingCopy?.Tutorial ?? new TutorialLogic();
}
