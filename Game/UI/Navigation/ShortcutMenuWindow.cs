// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists where something can be got.</summary>
public sealed class ShortcutMenuWindow : PlainWindow
{
    public Action<UIHelper.ShipSearchShortcut>? OnShortcutSelect { get; set; }

    public List<UIHelper.ShipSearchShortcut> Shortcuts { get; set; } = [];
    public new Action? OnStart { get; set; }

    /// <summary>Names the blueprint in the text.</summary>
    public string BlueprintName { get; set; } = "";

    /// <summary>Names what is missing of this price.</summary>
    public ResourcePrice? ResourcePrice { get; set; }
}
