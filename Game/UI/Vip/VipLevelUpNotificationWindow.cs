// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that a new VIP level is reached.</summary>
public sealed class VipLevelUpNotificationWindow : PlainWindow
{
    public int Level { get; set; }
}
