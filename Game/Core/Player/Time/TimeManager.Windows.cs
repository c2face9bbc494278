/*
 * Finds the ship animators for a pause to switch; without a current arena there are none.
 */
namespace Game.Core;

public sealed partial class TimeManager
{
    private static IEnumerable<Animator> ShipAnimators =>
        (ArenaMain.Current?.Ships ?? []).Select(ship => ship.View?.Behaviour.Animator).OfType<Animator>();
}
