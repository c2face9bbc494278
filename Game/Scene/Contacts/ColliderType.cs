namespace Game.Scene;

/// <summary>What a collider is to those that touch it.</summary>
[Flags]
public enum ColliderType
{
    Ship = 1,
    Bullet = 2,
    Rocket = 4,
    Plasma = 8,
    Railgun = 16,
    MissleDefence = 32,
    SpikeRadar = 64,
    DamageCursor = 1024,
    Wall = 32768,
    Gravity = 65536,
    CampaignShip = 131072,
    AdventureShip = 262144,
    AdventureEnvironment = 524288,

    /// <summary>Its hits show no reaction of shields or conditions.</summary>
    NoDamage = 1073741824,

    /// <summary>An object without a listener or without a profile.</summary>
    Unknown = int.MinValue,
}
