// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces a new season of the pass.</summary>
public sealed class BattlepassNotificationWindowTypeA : PlainWindow;
