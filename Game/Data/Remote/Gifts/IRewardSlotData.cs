namespace Game.Data;

/// <summary>What a slot of the newcomer's gifts holds.</summary>
public interface IRewardSlotData
{
    SecureItemPack RewardItem { get; }
}

/// <summary>The day of a slot. The window that shows it fills this in.</summary>
public interface IDailyRestriction
{
    int CurrentRewardIndex { get; }
    int DayToClaim { get; }
}

public interface IBigRewardSlotData
{
    string BigBannerImage { get; }
}

/// <summary>A slot that a condition unlocks.</summary>
public interface IConditionalSlotData
{
    string UnlockRequirementEvaluation { get; }
    string UnlockRequirementText { get; }
    bool HasUnlocked { get; }
}
