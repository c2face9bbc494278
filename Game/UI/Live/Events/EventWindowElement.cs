namespace Game.UI;

/// <summary>Any part of an event's page: it builds itself from the event, and hears when the page comes and goes.</summary>
public abstract class EventWindowElement : Component
{
    private bool hasConstructed;

    public GameplayEvent? GameplayEvent { get; set; }

    /// <summary>Whether its object is shown at all.</summary>
    public virtual bool ObjectHasActive => true;

    public void Construct(GameplayEvent data)
    {
        GameplayEvent = data;
        UpdateViewFrom(data);

        // The page may be on the screen already when it is filled for the first time.
        bool isFirst = !hasConstructed;
        hasConstructed = true;
        if (isFirst && live)
            OnEnableInternal();
    }

    public void OnWindowHide() => OnWindowHideInternal();

    public void OnAfterWindowShow() => OnAfterWindowShowInternal();

    public void SetElementActive(bool state) => SetObjectActiveInternal(state);

    public void TriggerNotificationUpdate()
    {
        if (GameplayEvent is { } e)
            ActivityNotification.TriggerNotificationUpdate(e);
    }

    protected abstract void UpdateViewFrom(GameplayEvent data);

    protected virtual void OnWindowHideInternal() { }

    /// <summary>From the first event on; until then the element has nothing to follow.</summary>
    protected virtual void OnEnableInternal() { }

    protected virtual void OnDisableInternal() { }

    protected virtual void OnAfterWindowShowInternal() { }

    protected virtual void SetObjectActiveInternal(bool state) { }

    protected sealed override void OnEnable()
    {
        if (hasConstructed)
            OnEnableInternal();
    }

    protected sealed override void OnDisable()
    {
        if (hasConstructed)
            OnDisableInternal();
    }
}
