// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces a new season of the pass, in its second layout.</summary>
public sealed class BattlepassNotificationWindowTypeB : PlainWindow;
