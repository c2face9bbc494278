// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's account and all settings.</summary>
public sealed class OptionsWindow : PlainWindow;
