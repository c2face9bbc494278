// Shell: the window itself.
namespace Game.UI;

/// <summary>Founds a clan.</summary>
public sealed class CreateClanWindow : PlainWindow;
