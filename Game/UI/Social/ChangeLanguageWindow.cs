// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of the language.</summary>
public sealed class ChangeLanguageWindow : PlainWindow;
