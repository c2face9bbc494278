// Shell: the window itself.
namespace Game.UI;

/// <summary>A clan's emblem, description and terms of joining.</summary>
public sealed class ClanSettingsWindow : PlainWindow;
