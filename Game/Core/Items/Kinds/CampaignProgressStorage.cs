namespace Game.Core;

/// <summary>The table of items that complete an episode.</summary>
[StoragePath("data/items/campaign_progress_data")]
public sealed class CampaignProgressStorage : ItemStorageBase<CampaignProgressData>
{
    public static CampaignProgressStorage Instance => (CampaignProgressStorage)GetInstance<CampaignProgressStorage>()!;

    public override StorageType StorageType => StorageType.Items_CampaignProgress;
}
