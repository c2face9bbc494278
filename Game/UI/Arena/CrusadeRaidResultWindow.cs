// Shell: the window itself.
namespace Game.UI;

/// <summary>What a raid through the crusade has brought.</summary>
public sealed class CrusadeRaidResultWindow : PlainWindow;
