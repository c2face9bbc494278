/*
 * Names the episode and difficulty that KindHandlers passes to GameCore when a pack of this item
 * is gained.
 */
namespace Game.Core;

/// <summary>Completes an episode on one difficulty when it is gained.</summary>
public sealed class CampaignProgressData : ItemData
{
    /// <summary>
    /// Unset, it is -1; when no episode is found for it, the handler logs an error.
    /// </summary>
    [Member(1)] public int EpisodeId { get; set; } = -1;
    [Member(2)] public MissionDifficulty MissionDifficulty { get; set; }

    public override string Name => TextStorage.Items_CampaignProgress.Item(Id).Name;
    public override string Desc => TextStorage.Items_CampaignProgress.Item(Id).Desc;
    public string WhereToGetDesc => TextStorage.Items_CampaignProgress.Item(Id).WhereToGetDesc;

    /// <summary>
    /// Hides the general lookup and asks this table alone, without the server's configuration.
    /// </summary>
    public static new CampaignProgressData? Get(int id) => CampaignProgressStorage.Instance.Get(id);

    public static new bool Exist(int id) => CampaignProgressStorage.Instance.Contains(id);
}
