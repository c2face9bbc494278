// Shell: the window itself.
namespace Game.UI;

/// <summary>The terms of use.</summary>
public sealed class LicenseWindow : PlainWindow;
