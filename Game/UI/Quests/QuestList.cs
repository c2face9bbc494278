namespace Game.UI;

/// <summary>The rows of quests, achievements and chains. Each item wraps one record.</summary>
public sealed class QuestList : ScrollableList<ScrollableItemData<object>, QuestSlot>
{
    /// <summary>Where the rows of a quest set take their rewards.</summary>
    public IQuestSetRewardSource? RewardSource { get; set; }

    /// <summary>Shows other records from the top.</summary>
    public void SetRecords(IEnumerable<ScrollableItemData<object>> records)
    {
        ClearData();
        AddData(records);
        UpdateList();
        scrollView.ResetPosition();
    }
}
