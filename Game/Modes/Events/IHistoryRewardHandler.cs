namespace Game.Modes;

/// <summary>A state that knows whether the player has had the reward for a past event.</summary>
public interface IHistoryRewardHandler
{
    bool IsHistoryRewardReceived { get; set; }

    void MarkHistoryRewardReceived();
}
