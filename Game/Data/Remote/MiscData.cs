// Shell: all other settings.
namespace Game.Data;

/// <summary>Settings that belong to no one feature.</summary>
public sealed class MiscData
{
    [Member(3), Key("dayStartSeconds")] public int DayStartSeconds { get; set; } = 28800;
    [Member(13), Key("noAdsVip")] public int NoAdsVip { get; set; } = 6;
    [Member(15), Key("noAdsVipNew")] public int NoAdsVipNew { get; set; } = 10;
}
