namespace Game.UI;

/// <summary>A card of the fleet page. A ship that can be built now pulses; one that lacks blueprints is pale.</summary>
public sealed class FleetShipWidget : ShipWidgetPlayer
{
    private static readonly Event s_eventUpgrade = Event.Custom20;

    [Serialize] private SceneObject? m_previewAllSoulsFrame;
    [Serialize] private SceneObject? m_previewFrame;

    /// <summary>The ship can't be chosen here, though a tap still says why.</summary>
    public bool IsGreyed
    {
        get;
        set
        {
            field = value;
            Saturate = value ? 0 : 1;
        }
    }

    public override void UpdateContent()
    {
        StopAnimation(s_eventUpgrade, recursive: true);
        base.UpdateContent();
        bool canBuild = Preview is { } preview && preview.CurrentBlueprints >= preview.RequiredBlueprints;
        m_previewAllSoulsFrame?.SetActive(canBuild);
        m_previewFrame?.SetActive(Preview is not null && !canBuild);
        if (canBuild)
            PlayAnimation(s_eventUpgrade);
    }
}
