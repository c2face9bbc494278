/*
 * Keeps a record of each accepted contact in m_triggersData, so that its end can be raised with
 * the data of its beginning. OnContactBegin filters by the other side's type, adds the record and
 * raises the enter event; OnContactEnd finds the record by collider and raises the exit. A
 * listener that is destroyed can end its contacts on the other side too, through
 * EndRecordedContact of the listeners it has recorded. What AddEventComponent registers here
 * travels to the other side inside TriggerEventData.
 */
namespace Game.Scene;

/// <summary>
/// Stands beside a collider and turns its contacts into events, filtered by a profile. Gestures have a file of their own.
/// </summary>
public sealed partial class ColliderEventListener : Component
{
    private const int USUAL_CONTACTS = 4;

    private readonly List<(TriggerEventData Data, ColliderEventListener? Listener)> m_triggersData = new(USUAL_CONTACTS);

    [Serialize] private int m_collisionProfileId = CollisionProfile.NO_ID;
    [Serialize] private bool m_sendExitOnDestroy;
    /// <summary>
    /// The initial value holds every bit but the sign bit, which is Unknown. A listener of type
    /// Unknown is therefore refused until SetTriggerEnabled adds that bit, whatever the profile
    /// says.
    /// </summary>
    [Serialize] private ColliderType m_triggersMask = (ColliderType)int.MaxValue;

    // Replaced and never changed, because the records of other listeners keep it beyond this one's end.
    private Component[] m_components = [];
    private CollisionProfile? m_collisionProfile;
    private bool m_destroyed;

    public TriggerEventListener OnTriggerEnterEvent { get; } = new();
    public TriggerEventListener OnTriggerExitEvent { get; } = new();

    public Collider? Collider => field ? field : field = Get<Collider>();

    public int ProfileId { get => m_collisionProfileId; set => m_collisionProfileId = value; }

    /// <summary>An unknown id gives the default profile, which hears no listener.</summary>
    public CollisionProfile Profile
    {
        get
        {
            // Setting ProfileId changes just the number; the profile is looked up here on the next
            // read. After a failed lookup the id becomes that of the default, NO_ID, so the search
            // is not repeated on later reads.
            if (m_collisionProfile?.Id != m_collisionProfileId)
            {
                m_collisionProfile = CollisionSettings.Instance.GetProfile(m_collisionProfileId) ?? CollisionProfile.Default;
                m_collisionProfileId = m_collisionProfile.Id;
            }

            return m_collisionProfile;
        }
    }

    /// <summary>Registers a component that the other side of a contact finds in its event.</summary>
    public void AddEventComponent(Component? component)
    {
        if (component is not null && !m_components.Contains(component))
            m_components = [.. m_components, component];
    }

    public bool RemoveEventComponent(Component? component)
    {
        int index = Array.IndexOf(m_components, component);
        if (index >= 0)
            m_components = m_components.Length == 1 ? [] : [.. m_components.AsSpan(0, index), .. m_components.AsSpan(index + 1)];
        return index >= 0;
    }

    /// <summary>
    /// Wraps this listener's own components as the other side would see them, so both search alike:
    /// the first registered match wins.
    /// </summary>
    public T? GetFirst<T>() where T : class => Describe(Collider!, this).GetFirst<T>();

    /// <summary>
    /// Each bit of the type must be in the profile's mask and in this listener's. Ship (1) against
    /// a profile mask of 3 and an own mask of 2 leaves 0, which is not 1, so it is refused.
    /// </summary>
    public bool IsTriggerEnabled(ColliderType type) => (type & Profile.TriggerMask & m_triggersMask) == type;

    public void SetTriggerEnabled(ColliderType type, bool enabled) =>
        m_triggersMask = enabled ? m_triggersMask | type : m_triggersMask & ~type;

    protected override void OnDestroy()
    {
        // Set before anything is raised or cleared: contacts reported from here on are logged and
        // dropped, and add no records.
        m_destroyed = true;
        if (m_sendExitOnDestroy)
        {
            foreach ((_, ColliderEventListener? listener) in m_triggersData)
                listener.Alive()?.EndRecordedContact(Get<Collider>());
        }

        m_triggersData.Clear();
        m_components = [];
        OnTriggerEnterEvent.Reset();
        OnTriggerExitEvent.Reset();
        ResetPointerEvents();
    }

    private static TriggerEventData Describe(Collider collider, ColliderEventListener? listener) =>
        new(collider, listener?.Profile.Type ?? ColliderType.Unknown, listener?.m_components);

    private void OnContactBegin(Collider other)
    {
        if (m_destroyed)
        {
            KzLog.Info("Destroyed object: Trigger enter");
            return;
        }

        if (!other)
            return;

        ColliderEventListener? listener = other.Get<ColliderEventListener>();
        // Only a collider with a listener is filtered. One without passes and is reported as
        // Unknown with null components.
        if (listener && !IsTriggerEnabled(listener.Profile.Type))
            return;

        TriggerEventData data = Describe(other, listener);
        // Recorded before the event is raised, so a handler that causes the end of this contact
        // already finds the record.
        m_triggersData.Add((data, listener));
        OnTriggerEnterEvent.Invoke(data);
    }

    private void OnContactEnd(Collider other)
    {
        if (m_destroyed)
            KzLog.Info("Destroyed object: Trigger exit");
        else if (!EndRecordedContact(other) && other)
            OnTriggerExitEvent.Invoke(Describe(other, other.Get<ColliderEventListener>()));
    }

    /// <summary>Raises the end from the record, since the other side may be gone by now.</summary>
    private bool EndRecordedContact(Collider? other)
    {
        for (int i = 0; i < m_triggersData.Count; i++)
        {
            TriggerEventData data = m_triggersData[i].Data;
            // Compares references, because a destroyed collider tests as false but is still the
            // object in the record.
            if (!ReferenceEquals(data.collider, other))
                continue;

            // Removed before the event is raised, so a handler that leads back here cannot raise
            // the same record twice. One call ends one record.
            m_triggersData.RemoveAt(i);
            OnTriggerExitEvent.Invoke(data);
            return true;
        }

        return false;
    }
}
