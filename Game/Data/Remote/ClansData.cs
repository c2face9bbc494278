// Shell: bosses, gifts, prices and seasons.
namespace Game.Data;

/// <summary>The rules of clans.</summary>
public sealed class ClansData
{
    /// <summary>The percentage by which a member's factory steps are shorter.</summary>
    [Member(5), Key("fc_bt")] public float FactoryTimerBoost { get; set; } = 10;

    /// <summary>The percentage by which missions pay a member more silver.</summary>
    [Member(6), Key("cp_silv")] public float CampaignSilverBonus { get; set; } = 25;

    [Member(7), Key("maxSize")] public int MaxSize { get; set; } = 15;
    [Member(9)] public int ClanNameMaxLength { get; set; } = 16;
    [Member(10)] public int ClanMessageMaxLength { get; set; } = 60;
}
