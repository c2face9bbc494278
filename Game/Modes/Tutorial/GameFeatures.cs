/*
 * Turns the player's lesson progress into open or locked controls. Update asks IsEnabled, then
 * hands the answer to SetEnabled, which applies it to what ControlsOf lists. No answer is kept
 * here, so after progress changes Update must run again for the controls to follow.
 */
using static Game.Modes.TutorialType;
using static Game.UI.Tag_UIForm;

namespace Game.Modes;

/// <summary>
/// Keeps controls of the status panel locked until the tutorial has introduced them. Each answer follows from the player's progress.
/// </summary>
public static partial class GameFeatures
{
    /// <summary>
    /// Values are matched whole, not bit by bit: Fleet | Chest (12) fits no case, so it counts as
    /// enabled and has no controls.
    /// </summary>
    public enum Type
    {
        BackButton = 2,
        Fleet = 4,
        Chest = 8,
        Achievements = 16,
        Store = 32,
        DropoutMenu = 64,
        StatusPanelAdd = 128,
        ShipTooltip = 256,
        Quests = 512,
        All = int.MaxValue,
    }

    public static IReadOnlyList<Type> Types { get; } = Enum.GetValues<Type>();

    public static bool IsEnabled(Type type)
    {
        // Without loaded progress nothing is locked.
        if (!DataSync.IsInit || PlayerData.WorkingCopy?.Tutorial is not { } lessons)
            return true;

        // Store, Quests and All reach the default, so no lesson locks them.
        return type switch
        {
            Type.BackButton => lessons.IsStarted(TutorialType.Fleet) || HasReached(FirstChest),
            Type.Fleet => HasReached(TutorialType.Fleet),
            Type.Chest => HasReached(FirstChest),
            Type.Achievements => HasReached(TutorialType.Quest),
            Type.DropoutMenu or Type.StatusPanelAdd or Type.ShipTooltip => HasPassed(FirstMission) && HasPassed(SecondMission),
            _ => true,
        };

        // A lesson that is switched off counts as passed, or its features would wait for it in
        // vain.
        bool HasPassed(TutorialType lesson) => lessons.IsCompleted(lesson) || !TutorialLogic.IsEnabled(lesson);

        // True already while the lesson runs.
        bool HasReached(TutorialType lesson) => HasPassed(lesson) || lessons.IsStarted(lesson);
    }

    /// <summary>Has the tutorial decide about the feature's controls.</summary>
    public static void Update(Type type) => SetEnabled(type, IsEnabled(type));

    private static ReadOnlySpan<Tag_UIForm> ControlsOf(Type type) => type switch
    {
        Type.BackButton => [StatusPanel_BackButton],
        Type.Fleet => [StatusPanel_FleetButton],
        Type.Chest => [StatusPanel_ChestsButton],
        Type.Achievements => [StatusPanel_AchievementsButton],
        Type.Store => [StatusPanel_StoreButton],
        Type.DropoutMenu => [StatusPanel_DropoutMenu],
        Type.StatusPanelAdd =>
            [StatusPanel_GoldStoreButton, StatusPanel_ExchangerButton, StatusPanel_StaminaButton, StatusPanel_XmasConinsButton,
                StatusPanel_RaidTicketsButton],
        Type.Quests => [StatusPanel_QuestsButton],
        _ => [],
    };
}
