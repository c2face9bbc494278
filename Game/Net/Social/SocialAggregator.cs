namespace Game.Net;

/// <summary>The platform account that is attached to the game account.</summary>
public sealed class SocialAggregator
{
    [Member(1), Key("pl_id")] public string? platformId { get; set; }
    [Member(2), Key("pl_name")] public string? platformName { get; set; }
    [Member(3), Key("pl_legacy_id")] public string? platformLegacyId { get; set; }

    public bool IsNetworkAttached => !string.IsNullOrEmpty(platformId);
}
