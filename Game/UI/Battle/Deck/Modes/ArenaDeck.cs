/*
 * Supplies the deck window with the arena's rules, reading the opponent from the static observer
 * task and starting the battle through the given arena state. GetEnemy yields an empty side during
 * a request or when there is no deck, and otherwise the fleet with hidden ships blanked out.
 */
namespace Game.UI;

/// <summary>The arena's opponent, of whose fleet a live event may hide some ships.</summary>
public sealed class ArenaDeck(ArenaState arena) : DeckRules(DeckWindow.Mode.Arena, HeroDeckType.Arena)
{
    public override bool CanStart => ArenaStateObserverTask.IsValidData;
    public override object? News => ArenaStateObserverTask.ArenaInfo?.Enemy;
    public override string FailureText => "Start arena battle failed";

    public override IEnumerable<EventActivity> Changes =>
    [
        EventActivity.ArenaShufflePlayer, EventActivity.ArenaShuffleEnemy, EventActivity.HideFirstShip, EventActivity.HideSecondShip,
        EventActivity.HideThirdShip, EventActivity.HideFourthShip,
    ];

    public override EnemySide GetEnemy(int index)
    {
        // While the server is asked there is nobody to show, and that is no fault.
        if (ArenaStateObserverTask.IsRequestActive)
            return EnemySide.None;

        ArenaInfoFull? info = ArenaStateObserverTask.ArenaInfo;
        if (info?.Enemy?.Deck is not { } deck)
        {
            KzLog.Error(
                $"arenaInfoFull is null: {info is null}, " + (info is null ? "" : $"arenaInfo.Enemy is null: {info.Enemy is null}, ")
                + (info?.Enemy is null ? "" : "deckIsNull: True, "));
            return EnemySide.None;
        }

        var whole = EnemySide.Of(deck);
        // Only Ships is replaced, so Power and PowerText still count the hidden ships. The
        // activity is found by offset, which needs the four Hide values to be consecutive: place 2
        // gives HideThirdShip.
        return whole with
        {
            Ships = [.. whole.Ships.Select((ship, place) =>
                GameplayEvents.HasEventsWithActivity(EventActivity.HideFirstShip + place) ? null : ship)],
        };
    }

    public override bool Start() => arena.Start();
}
