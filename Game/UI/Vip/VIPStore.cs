// Shell: the window itself.
namespace Game.UI;

/// <summary>The store for patrons.</summary>
public sealed class VIPStore : Window;
