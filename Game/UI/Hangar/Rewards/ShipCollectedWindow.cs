// Shell: the presentation is still to come.
namespace Game.UI;

/// <summary>Presents one ship: a new one as a reward, or any as a preview.</summary>
public sealed partial class ShipCollectedWindow : PlainWindow
{
    public static bool TestSceneMode { get; set; }

    public HeroInstance? HeroInstance { get; set; }

    /// <summary>What the ship has become, because the player owned it.</summary>
    public ItemPack? Blueprints { get; set; }

    /// <summary>Adds the button that tells where to get the ship.</summary>
    public bool IsInFleet { get; set; }

    /// <summary>The player holds enough parts of the ship's first skin to make it.</summary>
    public static bool IsBlackGhostSkinAvailable(int heroId) =>
        HeroSkinStorage.GetByHeroId(heroId).FirstOrDefault(skin => skin.SkinIndex == 1) is { } skin
        && PlayerData.WorkingCopy?.Inventory.GetCount(skin.SkinBlueprintId) >= skin.SkinRequiredBlueprints;
}
