namespace Game.Data;

/// <summary>The texts of a campaign progress item.</summary>
public sealed class CampaignProgressText : ItemText<CampaignProgressText>;

/// <summary>The family of lines <c>itemsCampaignProgress_ID_FIELD_INDEX</c>.</summary>
public sealed class CampaignProgressTextStorage()
    : IntKeyTextStorage<CampaignProgressText>(StorageType.Items_CampaignProgress,
        "items/campaignProgress.txt", "itemsCampaignProgress", "Items/CampaignProgress/");
