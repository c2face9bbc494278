namespace Game.UI;

/// <summary>A place of a fleet. Some live events hide the ship that stands there.</summary>
public class HideableShipWidget : Form
{
    [Serialize] private ShipWidgetPlayer m_shipWidget = null!;
    [Serialize] private SceneObject? m_hidden;

    /// <param name="index">From 0 to 3.</param>
    public static bool IsHidden(int index) => GameplayEvents.HasEventsWithActivity(EventActivity.HideFirstShip + index);

    /// <param name="index">From 0 to 3.</param>
    public virtual void SetContent(IUnitInstance? ship, int index)
    {
        bool isHidden = IsHidden(index);
        m_hidden?.SetActive(isHidden);
        m_shipWidget.obj.SetActive(!isHidden);
        if (isHidden)
            return;

        m_shipWidget.ShowUpgradeNotification = false;
        m_shipWidget.SetContent(ship);
    }
}
