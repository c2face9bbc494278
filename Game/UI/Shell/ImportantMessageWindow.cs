// Shell: the message window is still to come.

namespace Game.UI;

/// <summary>A message about a serious condition.</summary>
public sealed class ImportantMessageWindow : Window
{
    public string? MessageKey { get; set; }
}
