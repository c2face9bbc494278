// Shell: the window itself.
namespace Game.UI;

/// <summary>Shows a ship in one of its skins, and makes that skin out of its parts.</summary>
public sealed class ShipSkinWindow : PlainWindow
{
    /// <summary>A copy that wears the skin.</summary>
    public HeroInstance? HeroInstance { get; set; }

    /// <summary>Adds the button that makes the skin or tells where to get it.</summary>
    public bool ShowGoTo { get; set; }

    public static void ShowShipPreview(HeroInstance? heroInstance, bool showGoTo)
    {
        if (heroInstance is not null)
            CreateShipPreviewTask(heroInstance, showGoTo).Run();
    }

    public static void ShowShipAsTooltip(HeroInstance? heroInstance, bool showGoTo)
    {
        if (heroInstance is not null)
            CreateTask(heroInstance, showGoTo, AnimationType.None).Run();
    }

    /// <summary>For the caller to run.</summary>
    public static WindowTask CreateShipPreviewTask(HeroInstance heroInstance, bool showGoTo) =>
        CreateTask(heroInstance, showGoTo, AnimationType.AlphaTween);

    private static WindowTask CreateTask(HeroInstance ship, bool showGoTo, AnimationType animation) => new WindowTask<ShipSkinWindow>(window =>
    {
        window.m_animationType = animation;
        (window.HeroInstance, window.ShowGoTo) = (ship, showGoTo);
    });
}
