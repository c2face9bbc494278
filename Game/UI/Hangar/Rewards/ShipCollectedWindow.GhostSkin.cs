namespace Game.UI;

// The flagship's ghostly look, which the autumn event gives away.
public sealed partial class ShipCollectedWindow
{
    /// <summary>Previews the look to those who lack it.</summary>
    [Serialize] private UIButton2 m_halloweenSkinButton = null!;
    [Serialize] private NotificationWidget? m_halloweenButtonNotificationWidget;

    /// <summary>Puts it on and takes it off.</summary>
    [Serialize] private UIButton2 m_halloweenFlagshipSkinButton = null!;

    private static bool HasGhostSkin => PlayerData.WorkingCopy?.Inventory.GetCount(HalloweenEventHelper.BlackGhostSkinId) > 0;

    /// <summary>The player holds enough parts of the ship's first skin to make it.</summary>
    public static bool IsBlackGhostSkinAvailable(int heroId) =>
        HeroSkinStorage.GetByHeroId(heroId).FirstOrDefault(skin => skin.SkinIndex == 1) is { } skin
        && PlayerData.WorkingCopy?.Inventory.GetCount(skin.SkinBlueprintId) >= skin.SkinRequiredBlueprints;

    /// <summary>Whether an event of this kind has been, is, or will be.</summary>
    private static bool IsKnown(EventActivity activity) =>
        Enum.GetValues<EventTimeState>().Any(state => GameplayEvents.GetEvents(activity, state).Count > 0);

    private void InitGhostSkin()
    {
        m_halloweenFlagshipSkinButton.OnAction = HalloweenEventHelper.ChangeFlagshipSkin;
        m_halloweenSkinButton.OnAction = () =>
        {
            if (HeroInstance?.Clone() is not { } ghost)
                return;

            ghost.SkinIndex = HalloweenEventHelper.BlackGhostSkinIdOfBlackSwarmShip;
            m_onHideCallback = () => ShipSkinWindow.ShowShipPreview(ghost, showGoTo: !HasGhostSkin);
            Hide();
        };
    }

    private void ShowGhostSkin(HeroInstance ship)
    {
        bool isFlagship = ship.Id == HalloweenEventHelper.BlackSwarmShipId, isOwned = HasGhostSkin;
        bool isOffered = isFlagship && !isOwned && IsKnown(EventActivity.HalloweenBlackGhost);
        m_halloweenFlagshipSkinButton.obj.SetActive(isFlagship && isOwned);
        m_halloweenSkinButton.obj.SetActive(isOffered);
        m_halloweenButtonNotificationWidget?.SetValue(isOffered && IsBlackGhostSkinAvailable(ship.Id) ? 1 : 0);
        if (isFlagship && isOwned)
            ship.SkinIndex = HalloweenEventHelper.BlackGhostSkinIdOfBlackSwarmShip;
    }
}
