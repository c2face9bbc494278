namespace Game.UI;

/// <summary>The scene behind the start page: the player's fleet cruises past a planet, the strongest ship in front.</summary>
public sealed class LobbyStage : Component
{
    [Serialize] private List<Transform> m_berths = [];

    public void Show(IEnumerable<HeroInstance> fleet)
    {
        m_berths.ForEach(berth => Destroy(berth.InChildren<ShipView>()?.obj));
        foreach ((HeroInstance ship, Transform berth) in fleet.OrderByDescending(ship => ship.Power).Zip(m_berths))
        {
            if (DataLoader.LoadUnit(ship.BaseData?.GetPrefab(ship.SkinIndex))?.Get<ShipView>() is not { } model)
                continue;

            ShipView view = Clone(model, berth);
            view.Mode = ShipViewMode.Hangar;
            view.SetEnginesActive(true);
        }
    }
}
