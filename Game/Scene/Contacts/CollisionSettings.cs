namespace Game.Scene;

/// <summary>The collision profiles, and the clock on which things move in a battle.</summary>
public sealed class CollisionSettings : Asset
{
    [Serialize] private List<CollisionProfile> m_profiles = [];
    [Serialize] private int m_mainShipProfile = CollisionProfile.NO_ID;

    [Serialize] private int m_campaignShipProfile = CollisionProfile.NO_ID;

    public static CollisionSettings Instance => SettingsAsset<CollisionSettings>.FromGameData("data/collision_settings.asset");

    /// <summary>Whether movers advance in the fixed step; otherwise they do once a frame.</summary>
    public static bool IsFixedUpdate => App.targetFrameRate >= 1 && (int)LocalSettings.Instance.Fps >= App.targetFrameRate;

    public static UpdateMode AnimatorMode => IsFixedUpdate ? UpdateMode.Fixed : UpdateMode.Normal;

    public int MainShipProfile => m_mainShipProfile;

    /// <summary>Of ships on the star map.</summary>
    public int CampaignShipProfile => m_campaignShipProfile;

    public CollisionProfile? GetProfile(int id)
    {
        foreach (CollisionProfile profile in m_profiles)
        {
            if (profile.Id == id)
                return profile;
        }

        return null;
    }

    protected override void OnEnable() => SettingsAsset<CollisionSettings>.Register(this);
}
