namespace Game.Worlds;

/// <summary>What keeps the player's ship from flying, and pirates from hunting it.</summary>
public static class NodeMapHelper
{
    private static readonly TutorialType[] s_lessonsOnTheMap =
        [TutorialType.FirstMission, TutorialType.SecondMission, TutorialType.Raid, TutorialType.DragAbility, TutorialType.DragAbility2];

    public static bool IsShipMovementBlocked() => UICore.IsOverUI() || TutorialBlocksShipMovement() || DialogBlocksShipMovement();

    public static bool TutorialBlocksShipMovement()
    {
        if (!DataSync.IsInit || PlayerData.WorkingCopy?.Tutorial is not { } tutorial)
            return false;

        // Pirates ask in every frame, so there must be no garbage.
        foreach (TutorialType lesson in s_lessonsOnTheMap)
        {
            if (tutorial.IsStarted(lesson))
                return true;
        }

        return false;
    }

    public static bool DialogBlocksShipMovement() => ModalWindowManager.Instance.HasTask(static task => task is StoryWindowTask);
}
