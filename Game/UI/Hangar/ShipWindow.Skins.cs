namespace Game.UI;

// The ship's paints: which the player can put on, and which he may look at before he has them.
public sealed partial class ShipWindow
{
    [Serialize] private UIButton2 m_changeSkinButton = null!;
    [Serialize] private UIButton2 m_halloweenFlagshipSkinButton = null!;

    /// <summary>The edge of the ship's plate, which shines like the platform: in gold below a painted ship.</summary>
    [Serialize] private Widget m_skinLight = null!;
    [Serialize] private Color m_skinNormal = Color.white, m_skinGold = Color.white;

    /// <summary>The next skin that the player owns; the one worn when there is no other.</summary>
    public static int GetNextAvailableSkin(HeroInstance ship) =>
        TryGetNextSkinIndex(ship, SkinCondition, descendingOrder: false) ?? ship.SkinIndex;

    /// <summary>The next skin, from the worn one on and round, that the player lacks and may know of; null for none.</summary>
    public static int? TryGetNextUnavailableSkin(HeroInstance ship) =>
        TryGetNextSkinIndex(ship, SkinNotAcquiredSkinCondition, descendingOrder: false);

    /// <inheritdoc cref="TryGetNextUnavailableSkin"/>
    public static int? TryGetPreviousUnavailableSkin(HeroInstance ship) =>
        TryGetNextSkinIndex(ship, SkinNotAcquiredSkinCondition, descendingOrder: true);

    public static int? TryGetNextSkinIndex(HeroInstance ship, Func<HeroInstance, int, bool> condition, bool descendingOrder)
    {
        foreach (int index in SkinsFrom(ship.SkinIndex, ship.BaseData?.Skins.Count ?? 0, descendingOrder))
        {
            if (condition(ship, index))
                return index;
        }

        return null;
    }

    public static bool SkinCondition(HeroInstance ship, int index) => PlayerData.Current.HasHeroSkin(ship.Id, index);

    /// <summary>Some skins are a secret until the player has them.</summary>
    public static bool SkinNotAcquiredSkinCondition(HeroInstance ship, int index) =>
        !SkinCondition(ship, index) && HeroSkinStorage.GetByHeroId(ship.Id).Any(skin => skin.SkinIndex == index && !skin.HideUntilReceived);

    public static bool GetChangeSkinButtonAvailability(HeroInstance ship) => TutorialLogic.Current.IsCompleted(TutorialType.FourthShip)
        && HeroSkinStorage.GetByHeroId(ship.Id).Any(skin => !skin.HideUntilReceived || SkinCondition(ship, skin.SkinIndex));

    /// <summary>In which order skins are tried. Downwards passes over the ship's own look, and comes to the worn skin last.</summary>
    internal static IEnumerable<int> SkinsFrom(int worn, int count, bool descending) => Enumerable.Range(1, count).Select(step =>
        descending ? (Math.Max(worn - 1, 0) - step + count) % count + 1 : (worn + step) % (count + 1));

    /// <summary>Puts a skin that the player has on the shown ship.</summary>
    internal void Wear(int skin)
    {
        if (Context is not { } context || context.Ship.SkinIndex == skin)
            return;

        context.Ship.SkinIndex = skin;
        DataSync.SaveSoon();
        StartRoutine(WhileBlocked(SwitchShipRoutine(context, playSound: false)));
    }

    private void ShowSkin(HeroInstance ship)
    {
        if (!SkinCondition(ship, ship.SkinIndex))
            ship.SkinIndex = 0;

        m_skinLight.color = ship.SkinIndex == 0 ? m_skinNormal : m_skinGold;
        m_changeSkinButton.obj.SetActive(GetChangeSkinButtonAvailability(ship));

        // Grey it still leads to a preview.
        bool isFlagship = ship.Id == HalloweenEventHelper.BlackSwarmShipId;
        bool hasOther = GetNextAvailableSkin(ship) != ship.SkinIndex
            || (isFlagship && ShipCollectedWindow.IsBlackGhostSkinAvailable(ship.Id));
        m_changeSkinButton.Saturate = hasOther ? 1 : 0;
        m_halloweenFlagshipSkinButton.obj.SetActive(isFlagship && Bag.GetCount(HalloweenEventHelper.BlackGhostSkinId) > 0);
    }

    private void ChangeSkin(HeroInstance ship)
    {
        int count = ship.BaseData?.Skins.Count ?? 0, candidate = (ship.SkinIndex + 1) % (count + 1);
        bool owns = SkinCondition(ship, candidate);
        int target = owns ? candidate : GetNextAvailableSkin(ship);
        int? preview = owns ? null : SkinNotAcquiredSkinCondition(ship, candidate) ? candidate : TryGetNextUnavailableSkin(ship);
        Wear(target);
        if (preview is not { } index)
            return;

        HeroInstance copy = ship.Clone();
        copy.SkinIndex = index;
        ShipSkinWindow.ShowShipPreview(copy, showGoTo: true);
    }
}
