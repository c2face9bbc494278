// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks which of a sales channel's services to sign in with.</summary>
public sealed class ChannelServiceChooseWindow : PlainWindow;
