namespace Game.UI;

/// <summary>Plays one dialog of the story.</summary>
public sealed class StoryWindowTask(int dialogId) : WindowTask<StoryWindow>(window => window.SetDialog(dialogId))
{
    public int DialogId { get; } = dialogId;
}
