// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of a ship for a space adventure.</summary>
public sealed class AdventureSelectShipWindow : PlainWindow
{
    public AdventureSelectShipWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    /// <summary>Which event's adventure it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
        public int ConfigId { get; set; } = -1;
    }
}
