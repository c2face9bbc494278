namespace Game.Modes;

/// <summary>The autumn event's look of the flagship, which its owner can switch on and off.</summary>
public static partial class HalloweenEventHelper
{
    public const int BlackGhostSkinId = 64279;
    public const int BlackSwarmShipId = 19051;
    public const int BlackGhostSkinIdOfBlackSwarmShip = 1;

    /// <summary>On the flagship's abilities against the event's boss, while it wears the skin.</summary>
    public const float BlackGhostSkinDamageCoefficient = 1.1f;

    /// <summary>On what the event leaves lying on the star map.</summary>
    public const float BlackGhostSkinCandyCoefficient = 1.5f;

    public static bool IsBlackGhostSkinEffectActive() =>
        LocalSettings.Instance.IsFlagshipHasBlackGhostSkin && PlayerData.WorkingCopy?.Inventory.GetCount(BlackGhostSkinId) > 0;
}
