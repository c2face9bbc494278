namespace Game.UI;

/// <summary>The card of one of the player's own ships, or of one that he could build.</summary>
public class ShipWidgetPlayer : ShipWidget
{
    public static readonly Event s_eventUpgradeReset = Event.Custom19;

    private const float SOULS_START = 0.08f, SOULS_LENGTH = 0.83f;

    [Serialize] private NotificationWidget? m_notif;

    /// <summary>Stands in place of what only a ship that is built has.</summary>
    [Serialize] private SceneObject? m_previewPart;
    [Serialize] private SceneObject? m_ownedPart;
    [Serialize] private UILabel? m_souls;
    [Serialize] private UISlicedProgressBar? m_soulsBar;
    [Serialize] private UISlicedProgressBar? m_health;
    [Serialize] private UISlicedProgressBar? m_shield;
    [Serialize] private UISlicedProgressBar? m_charge;

    public NotificationWidget? Notif => m_notif;

    /// <summary>Counting a ship's possible upgrades is slow, so cards without a badge switch it off.</summary>
    [Serialize] public bool ShowUpgradeNotification { get; set; } = true;

    /// <summary>Shown in place of <see cref="ShipWidget.Ship"/>.</summary>
    public HeroPreview? Preview { get; set; }

    /// <summary>Whether there are bars for the state in which a battle has left the ship.</summary>
    public bool ShowStats { get; set; }

    public float Health01 { get; set; }
    public float Shield01 { get; set; }
    public float Charge01 { get; set; }

    /// <summary>Where a preview's bar stands. Only its ends say what they are.</summary>
    public static float BarOf(int blueprints, int needed) => Figures.Share(blueprints, needed) switch
    {
        > 0 and < 1 and var share => SOULS_START + SOULS_LENGTH * share,
        var end => end,
    };

    public override void UpdateContent()
    {
        Ship = Preview?.Hero ?? Ship;
        SampleAnimation(s_eventUpgradeReset, SampleMethod.FirstFrame);
        base.UpdateContent();
        ShowBars();
        m_previewPart?.SetActive(Preview is not null);
        m_ownedPart?.SetActive(Preview is null);
        LevelLabel?.obj.SetActive(Preview is null);
        m_notif?.SetValue(ShowUpgradeNotification && Preview is null && Ship is HeroInstance hero
            ? UIHelper.GetAvailableShipUpgradeCount(hero) : 0);
        if (Preview is not { } preview)
            return;

        SetRank(isShown: false);
        m_souls?.text = Figures.Text($"{preview.CurrentBlueprints}/{preview.RequiredBlueprints}");
        m_soulsBar?.SetValue(BarOf(preview.CurrentBlueprints, preview.RequiredBlueprints));
    }

    /// <summary>Explains the ship as one of the player's. Queued, it would wait until a pop-up that shows the card has closed.</summary>
    public void ShowTooltip()
    {
        if (Ship is not { } ship)
            return;

        new WindowTask<ShipTooltipWindow>(tooltip =>
        {
            tooltip.Ship = ship;
            tooltip.PlayersShip = Preview is null;
            tooltip.ShowExp = Preview is null && ShowExp;
        }).Run();
    }

    protected override void OnHold()
    {
        if (!FleetWindow.IsExchange)
            ShowTooltip();
    }

    protected override void OnClick()
    {
        if (FleetWindow.IsExchange && CanShowTooltip() && Ship?.BaseData is HeroData design)
            BlueprintRequest.Send(design.BlueprintId);
        else if (!FleetWindow.IsExchange && GameCore.Instance?.GameState is not (GameState.Hangar or GameState.Factory))
            base.OnClick();
    }

    private void ShowBars()
    {
        if (!ShowStats || m_health is null || m_shield is null || Ship is not HeroInstance ship)
            return;

        UIHelper.SetHealthAndShield(ship, Health01, Shield01, m_health, m_shield);
        m_charge?.SetValue(Health01 > 0 ? Charge01 : 0);
    }
}
