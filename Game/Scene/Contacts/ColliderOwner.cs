/*
 * Ties a derived class to the listener in its serialized field. OnWake adds the contact and
 * gesture handlers and registers this component for the other side; OnDestroy takes the same
 * things back. Both are sealed, so that a derived class cannot lose the binding by an override,
 * and it works through OnAwake, OnDisabled and OnDestroyed instead. Without a listener the
 * properties answer null, Unknown or false.
 */
namespace Game.Scene;

/// <summary>The base of what owns a listener: it hears contacts and gestures, and the other side of a contact finds it.</summary>
public class ColliderOwner : Component
{
    [Serialize] protected ColliderEventListener? m_colliderEventListener;

    public ColliderEventListener? Listener => m_colliderEventListener.Alive();
    public Transform CachedTransform => transform;
    public Collider? Collider => m_colliderEventListener ? m_colliderEventListener.Collider : null;
    public ColliderType Type => m_colliderEventListener ? m_colliderEventListener.Profile.Type : ColliderType.Unknown;
    public bool IsMouseOver => m_colliderEventListener && m_colliderEventListener.IsMouseOver;

    protected sealed override void OnWake()
    {
        if (m_colliderEventListener)
        {
            m_colliderEventListener.OnTriggerEnterEvent.Add(OnTriggerEnter);
            m_colliderEventListener.OnTriggerExitEvent.Add(OnTriggerExit);
            ForEachGesture(m_colliderEventListener, static (gesture, handler) => gesture.Add(handler));
            m_colliderEventListener.AddEventComponent(this);
        }
        else
        {
            // A missing listener is logged but does not stop the start: OnAwake still runs, so
            // derived code there must cope with a null Listener.
            KzLog.Error($"{name}: collider event listener not assigned");
        }

        // Runs after the binding, so derived code finds its handlers and its event component
        // already registered.
        OnAwake();
    }

    protected sealed override void OnDisable() => OnDisabled();

    protected sealed override void OnDestroy()
    {
        // Comes before the handlers are removed, so derived code still has its binding here. It
        // runs even when the early return below skips the removal.
        Log.Raise(static owner => owner.OnDestroyed(), this);

        // A listener that goes with its object drops all handlers by itself.
        if (!m_colliderEventListener || m_colliderEventListener.obj.isLeaving)
            return;

        // The method group makes a new delegate, but delegates with the same target and method are
        // equal, and Remove compares by equality, so it finds the one added in OnWake.
        m_colliderEventListener.OnTriggerEnterEvent.Remove(OnTriggerEnter);
        m_colliderEventListener.OnTriggerExitEvent.Remove(OnTriggerExit);
        ForEachGesture(m_colliderEventListener, static (gesture, handler) => gesture.Remove(handler));
        m_colliderEventListener.RemoveEventComponent(this);
    }

    protected virtual void OnAwake() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    protected virtual void OnTriggerEnter(TriggerEventData data) { }

    protected virtual void OnTriggerExit(TriggerEventData data) { }

    protected virtual void OnMouseDown() { }

    protected virtual void OnMouseUp() { }

    protected virtual void OnMouseClick() { }

    protected virtual void OnMouseHoldBegin() { }

    protected virtual void OnMouseHoldEnd() { }

    protected virtual void OnMouseDragBegin() { }

    protected virtual void OnMouseDragUpdate() { }

    protected virtual void OnMouseDragEnd() { }

    protected virtual void OnMouseEnter() { }

    protected virtual void OnMouseExit() { }

    /// <summary>
    /// One list of pairs serves both adding and removing, so a gesture added here is also taken
    /// back. DisableUpdate must give the same answer in both calls, or handlers would stay behind.
    /// </summary>
    private void ForEachGesture(ColliderEventListener listener, Action<VoidEventListener, Action> bind)
    {
        // Spares every bullet ten delegates that nothing would ever call.
        if (listener.DisableUpdate)
            return;

        // The delegates are bound to the overrides of the derived class, so a gesture reaches it
        // with no further subscription. Reading the properties also creates the ten handler lists
        // in the listener.
        bind(listener.MouseDownEvent, OnMouseDown);
        bind(listener.MouseUpEvent, OnMouseUp);
        bind(listener.MouseClickEvent, OnMouseClick);
        bind(listener.MouseHoldBeginEvent, OnMouseHoldBegin);
        bind(listener.MouseHoldEndEvent, OnMouseHoldEnd);
        bind(listener.MouseDragBeginEvent, OnMouseDragBegin);
        bind(listener.MouseDragUpdateEvent, OnMouseDragUpdate);
        bind(listener.MouseDragEndEvent, OnMouseDragEnd);
        bind(listener.MouseEnterEvent, OnMouseEnter);
        bind(listener.MouseExitEvent, OnMouseExit);
    }
}
