/*
 * Decides which living ships the cursor may lock and keeps LockedShip at the permitted one nearest
 * to the pointer. Show sets the filter and calls MarkValidTargets, which leaves its verdict in
 * each ship's ValidCursorTarget; OnShipsInRangeChanged reads that flag when a cursor reports its
 * ships, and LockShip makes the change. Hide undoes the marks through ResetAllTargets.
 */
namespace Game.Scene;

// Which ships may be aimed at, and the one that is.
public sealed partial class CursorManager
{
    private CursorLockType m_lockType;
    private CursorLockFilter m_lockFilter = CursorLockFilter.Any;

    public ShipView? LockedShip { get; private set; }

    public void UnlockShip() => LockShip(null);

    private static List<ShipView> GetLivingShips(ShipView? owner) =>
        [.. (owner.Alive()?.Ship?.Battlefield?.GetAliveUnits() ?? []).Select(unit => unit.Body).OfType<ShipView>()];

    /// <summary>
    /// Hide passes the owner it saved beforehand, as DisableAll has cleared Owner by then; with
    /// null the list is empty and nothing is reset.
    /// </summary>
    private static void ResetAllTargets(ShipView? owner)
    {
        foreach (ShipView view in GetLivingShips(owner))
        {
            view.ValidCursorTarget = true;
            view.Ship!.HpBar?.SetDimmed(false);
            view.Behaviour.Highlight?.Set(ShipHighlight.Type.Default);
        }
    }

    private void MarkValidTargets()
    {
        foreach (ShipView view in GetLivingShips(Owner))
        {
            view.ValidCursorTarget = IsPermitted(view) && TutorialAim.Allows(view);
            // The owner's bar stays undimmed even when the ship can't be a target itself.
            view.Ship!.HpBar?.SetDimmed(!view.ValidCursorTarget && view != Owner);
        }

        Owner!.Behaviour.Highlight?.Set(ShipHighlight.Type.Default);
    }

    private bool IsPermitted(ShipView view) => m_lockFilter switch
    {
        CursorLockFilter.Any => true,
        CursorLockFilter.Self => view == Owner,
        CursorLockFilter.Enemy => view.Ship!.Side != Owner!.Ship!.Side,
        CursorLockFilter.Ally => view.Ship!.Side == Owner!.Ship!.Side,
        CursorLockFilter.AllyExceptCaster => view != Owner && view.Ship!.Side == Owner!.Ship!.Side,
        _ => false,
    };

    private void OnShipsInRangeChanged(IReadOnlyList<ShipView> ships)
    {
        if (m_lockType == CursorLockType.NoLock)
            return;

        if (ships.Count > 0 && !Enum.IsDefined(m_lockFilter))
            throw new ArgumentException($"Case for {m_lockFilter} not implemented");

        // The nearest of the permitted ones: a forbidden ship that lies on a line must not take the lock away.
        ShipView? nearest = null;
        // Distances of 5, 3 and 3 lock the second ship, since an equal one doesn't replace it;
        // with no permitted ship, null goes on to LockShip.
        float least = float.PositiveInfinity;
        for (int i = 0; i < ships.Count; i++)
        {
            if (ships[i] is { exists: true, ValidCursorTarget: true } view
                && Vector3.Distance(view.WorldPosition, m_mousePos) is var way && way < least)
            {
                nearest = view;
                least = way;
            }
        }

        LockShip(nearest);
    }

    private void LockShip(ShipView? ship)
    {
        // While a lesson holds the locked ship, neither another ship nor UnlockShip takes the lock
        // away; DisableAll gets past this by setting LockedShip itself.
        if (ship == LockedShip || (LockedShip && TutorialAim.Holds(LockedShip)))
            return;

        // The other cursors light the ships inside them by themselves.
        if (Current == CursorType.Point)
        {
            LockedShip.Alive()?.OnCursorExit(Owner!);
            ship?.OnCursorEnter(Owner!);
            if (ship)
                HapticFeedback.Core.Instance.Select();
        }

        LockedShip = ship;
    }
}
