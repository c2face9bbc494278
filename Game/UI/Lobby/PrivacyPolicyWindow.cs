// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks the player to accept the privacy policy.</summary>
public sealed class PrivacyPolicyWindow : PlainWindow;
