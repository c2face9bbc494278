// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that the server is being worked on. It shows over the loading screen.</summary>
public sealed class MaintenanceMessageWindow : PlainWindow
{
    public MaintenanceMessageWindow() => m_zLayer = 80;
}
