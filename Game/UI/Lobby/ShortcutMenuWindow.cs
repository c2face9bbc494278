// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists where something can be got.</summary>
public sealed class ShortcutMenuWindow : PlainWindow
{
    public Action<UIHelper.ShipSearchShortcut>? OnShortcutSelect { get; set; }
}
