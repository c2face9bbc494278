namespace Game.UI;

/// <summary>Plays one dialog of the story.</summary>
public sealed class StoryWindowTask(int dialogId) : ShipCollectedWindow.LaterTask<StoryWindow>(window => window.SetDialog(dialogId))
{
    public int DialogId { get; } = dialogId;
}
