// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists what a raid has brought.</summary>
public sealed class RaidResultWindow : PlainWindow
{
    public RaidResult? Result { get; set; }

    /// <summary>Raids once more; null when that could not be done.</summary>
    public Func<RaidResult?>? OnRepeat { get; set; }
}
