// Shell: the reactions of animators, particles and components that a template binds to event names.
namespace Game.UI;

/// <summary>Lets code name what happened to an object, and its template decide what is seen.</summary>
public sealed class UIEventHub : Component
{
    public void OnEvent(string eventName) { }
}
