/*
 * Trigger contacts keep ShipsInRange current: a ship that Admits accepts is added once, and
 * Release takes it out on exit or when ReportLiving finds it dead or destroyed. Subclasses filter
 * through Admits and react in the two hooks, which run after the list has changed.
 */
namespace Game.Scene;

/// <summary>An effect that knows which ships are inside its trigger, in the order in which they came.</summary>
public abstract class FxZone : ColliderOwner
{
    protected List<ShipView> ShipsInRange { get; } = [];

    public void SetLifeTime(float time) => Get<LifeTime>()?.Reset(time);

    protected override void OnAwake() => Collider.Alive()?.isTrigger = true;

    protected sealed override void OnTriggerEnter(TriggerEventData data)
    {
        // Admission is tested on entry alone, so a ship that later ceases to qualify stays listed
        // until it leaves or dies.
        if (data.GetFirst<ShipView>() is not { } view || ShipsInRange.Contains(view) || !Admits(view))
            return;

        ShipsInRange.Add(view);
        OnShipEntered(view);
    }

    protected sealed override void OnTriggerExit(TriggerEventData data)
    {
        if (data.GetFirst<ShipView>() is { } view)
            Release(view);
    }

    protected virtual bool Admits(ShipView view) => true;

    protected virtual void OnShipEntered(ShipView view) { }

    protected virtual void OnShipLeft(ShipView view) { }

    /// <summary>Reports each living ship inside, and forgets the wrecks.</summary>
    protected void ReportLiving(Action<Unit, ColliderOwner>? onHit)
    {
        // Release shortens ShipsInRange during the loop, so the loop walks a borrowed list
        // instead.
        using var views = new Borrowed<ShipView>(ShipsInRange);
        foreach (ShipView view in views.list)
        {
            if (view && view.Ship is { IsDead: false } ship)
                onHit?.Invoke(ship, this);
            else
                Release(view);
        }
    }

    private void Release(ShipView view)
    {
        // An exit that follows the removal of a wreck finds nothing here, so OnShipLeft does not
        // run twice.
        if (ShipsInRange.Remove(view))
            OnShipLeft(view);
    }
}
