// Shell: the window itself.
namespace Game.UI;

/// <summary>The wheel of an event.</summary>
public sealed class RouletteEventWindow : PlainWindow
{
    public RouletteEventWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    /// <summary>Which event's wheel it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
        public int ConfigId { get; set; } = -1;
    }
}
