namespace Game.UI;

/// <summary>The scene behind the lobby: the player's fleet cruises past a planet, the strongest ship in front.</summary>
public sealed class LobbyStage : Component
{
    private const float WIDEST_SHARE = 16 / 9f;

    [Serialize] private List<Transform> m_berths = [];
    [Serialize] private Camera m_camera = null!;

    private List<string> m_shown = [];
    private float m_fieldOfView;

    /// <summary>Brings in the campaign's fleet, or the strongest ships while that is empty. One that hasn't changed flies on.</summary>
    public void Show()
    {
        HeroCollection collection = PlayerData.Current.HeroCollection;
        List<HeroInstance> fleet = collection.GetHeroesForDeck(HeroDeckType.Campaign);
        List<HeroInstance> shown =
            [.. (fleet.Count > 0 ? fleet : collection.Heroes).OrderByDescending(ship => ship.Power).Take(m_berths.Count)];
        List<string> models = shown.ConvertAll(ship => ship.BaseData?.GetPrefab(ship.SkinIndex) ?? "");
        if (models.SequenceEqual(m_shown))
            return;

        m_shown = models;
        foreach ((int index, Transform berth) in m_berths.Index())
        {
            Destroy(berth.InChildren<ShipView>()?.obj);
            if (index >= models.Count || DataLoader.LoadUnit(models[index])?.Get<ShipView>() is not { } model)
                continue;

            ShipView view = Clone(model, berth);
            view.Mode = ShipViewMode.Hangar;
            view.SetEnginesActive(true);
        }
    }

    protected override void OnWake()
    {
        m_fieldOfView = m_camera.fieldOfView;
        Screen.resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => Screen.resized -= Fit;

    /// <summary>A narrower screen sees more sky, or the outer ships would fly behind the tiles.</summary>
    private void Fit()
    {
        float widening = MathF.Max(WIDEST_SHARE * Screen.height / Math.Max(Screen.width, 1), 1);
        m_camera.fieldOfView = 2 * MathF.Atan(MathF.Tan(m_fieldOfView / 2 * Mathf.DEG_TO_RAD) * widening) / Mathf.DEG_TO_RAD;
    }
}
