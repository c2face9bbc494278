/*
 * Describes the gifts that a newcomer can claim, in three shapes that share IRewardSlotData. The
 * numbered members hold the configured values, and the read-only properties hand the same values
 * on under the names that the interfaces use. The claim index and the day carry no member number,
 * so they stay 0 until other code sets them on the slot.
 */
namespace Game.Data;

/// <summary>The gift of one of a newcomer's days.</summary>
public sealed class RewardSlotData : IRewardSlotData, IDailyRestriction
{
    [Member(1), Key("item")] public SecureItemPack Item { get; set; } = new();
    [Member(2), Key("amount")] public int Amount { get; set; } = 1;

    public SecureItemPack RewardItem => Item;
    /// <summary>
    /// Place and day are state beside the configured gift: two slots with equal items can still
    /// differ in them.
    /// </summary>
    public int CurrentRewardIndex { get; set; }
    public int DayToClaim { get; set; }
}

/// <summary>The gift that ends them.</summary>
public sealed class BigRewardSlotData : IRewardSlotData, IBigRewardSlotData, IDailyRestriction
{
    [Member(1), Key("item")] public SecureItemPack Item { get; set; } = new();
    [Member(2), Key("amount")] public int Amount { get; set; } = 1;
    [Member(3), Key("banner_image")] public string BigRewardBannerImage { get; set; } = "";

    public SecureItemPack RewardItem => Item;
    public string BigBannerImage => BigRewardBannerImage;
    public int CurrentRewardIndex { get; set; }
    public int DayToClaim { get; set; }
}

/// <summary>A gift beside them, for whoever meets its condition.</summary>
public sealed class BannerSlotData : IRewardSlotData, IConditionalSlotData
{
    [Member(1), Key("item")] public SecureItemPack Item { get; set; } = new();
    [Member(2), Key("amount")] public int Amount { get; set; } = 1;
    [Member(3), Key("unlock_requirement_eval"), Condition] public string UnlockRequirementEval { get; set; } = "";
    [Member(4), Key("unlock_requirement_label")] public LocalizedString UnlockRequirementLabel { get; set; } = new();

    public SecureItemPack RewardItem => Item;
    public string UnlockRequirementEvaluation => UnlockRequirementEval;
    /// <summary>
    /// Looked up on each read, so the text follows a change of language without rebuilding the
    /// slot.
    /// </summary>
    public string UnlockRequirementText => UnlockRequirementLabel.GetStringForCurrentLanguage();

    /// <summary>Evaluated on every read, because a purchase may have just met the condition.</summary>
    public bool HasUnlocked => new Expression(UnlockRequirementEval).EvaluateToBool(ClientExpressionContext.Instance);
}
