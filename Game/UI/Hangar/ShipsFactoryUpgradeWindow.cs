// Shell: the window itself.
namespace Game.UI;

/// <summary>Raises the factory's level.</summary>
public sealed class ShipsFactoryUpgradeWindow : PlainWindow
{
    /// <summary>
    /// Both hooks are static and belong to no single window, so a handler stays until it is taken
    /// off; null simply means no call.
    /// </summary>
    public static Action? OnShowEvent { get; set; }
    public static Action? OnHideEvent { get; set; }

    public HeroInstance? Ship { get; set; }
    public HeroUpgrade.Type UpgradeType { get; set; }

    protected override void OnShow() => OnShowEvent?.Invoke();

    protected override void OnHide() => OnHideEvent?.Invoke();
}
