// Shell: the window itself.
namespace Game.UI;

/// <summary>What each VIP level allows.</summary>
public sealed class VipPrivilegesWindow : PlainWindow;
