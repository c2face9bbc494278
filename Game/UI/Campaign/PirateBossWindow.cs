// Shell: the window itself.
namespace Game.UI;

/// <summary>The event of the pirate boss.</summary>
public sealed class PirateBossWindow : PlainWindow
{
    public PirateBossWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    /// <summary>Which event's boss it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
    }
}
