namespace Game.Scene;

/// <summary>How the first battles' lessons narrow the aim to one ship.</summary>
internal static class TutorialAim
{
    private static readonly TutorialType[] s_lessons =
        [TutorialType.FirstMission, TutorialType.SecondMission, TutorialType.DragAbility, TutorialType.DragAbility2];

    public static bool IsFirstMission => Tutorial?.IsStarted(TutorialType.FirstMission) == true;
    public static bool IsTeaching => Tutorial is { } tutorial && Array.Exists(s_lessons, tutorial.IsStarted);

    private static TutorialLogic? Tutorial => PlayerData.WorkingCopy?.Tutorial;

    /// <summary>A lesson waits for one shot, and takes no other.</summary>
    public static bool IsAsking => Tutorial?.Special.predefinedAbility is not null;

    public static bool Allows(ShipView view) => !IsAsking || IsTarget(view);

    /// <summary>The lesson's target, once locked, stays locked.</summary>
    public static bool Holds(ShipView view) => IsTeaching && IsTarget(view);

    private static bool IsTarget(ShipView view) =>
        Tutorial?.Special.predefinedAbility is { } only && view.Ship?.Cell is { } cell && cell.Side == only.targetSide
            && cell.Position == only.targetPos;
}
