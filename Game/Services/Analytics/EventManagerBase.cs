/*
 * Turns a builder into its event, so that subclasses implement only one Send.
 */
namespace Game.Services;

/// <summary>Takes analytics events.</summary>
public abstract class EventManagerBase
{
    public abstract void Send(Event evt);

    public void Send(EventBuilder builder) => Send(builder.GetEvent());
}
