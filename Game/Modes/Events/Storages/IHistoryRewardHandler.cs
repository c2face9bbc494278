namespace Game.Modes;

/// <summary>A state that knows whether the player has had the reward for a past event.</summary>
public interface IHistoryRewardHandler
{
    bool IsHistoryRewardReceived { get; set; }

    /// <summary>Also notes the time.</summary>
    void MarkHistoryRewardReceived();
}
