// Shell: showing, hiding and layers.
namespace Game.UI;

/// <summary>A page or a pop-up of the interface.</summary>
public class Window : Component;
