/*
 * Opens leaderboards from event pages. The general button chooses a board from what the event
 * carries, while the others have a fixed board and stay enabled without looking at the event. Each
 * press ends in LeaderboardsWindow, either for an event or for a named board.
 */
namespace Game.UI;

/// <summary>Opens the event's board. It is shown only where there is one to open.</summary>
public sealed class EventActionOpenLeaderboard : EventButtonBase
{
    public override bool ButtonEnabledCondition =>
        GameplayEvent is { } e && (e.HasLeaderboardEventId || e.HasLeaderboard || e.HasActivityType(EventActivity.Boss));

    public override void ButtonTriggerEvent()
    {
        EventManager.SendNewPlayerAction("events_leaderboard");
        if (GameplayEvent is not { } e)
            return;

        // A board linked from another event wins over the event's own. An enabled button reaches
        // the last branch through the boss activity, where players below the titan level get the
        // power board and the rest the titan board.
        if (e.HasLeaderboardEventId)
            LeaderboardsWindow.TryShowForEvent(GameplayEvents.GetEvent(e.LeaderboardEventId));
        else if (e.HasLeaderboard)
            LeaderboardsWindow.TryShowForEvent(e);
        else
            LeaderboardsWindow.Open(Me.Level < GameParamsStorage.Player.TitanPlayerLevel ? LeaderboardType.Power : LeaderboardType.Titan);
    }
}

/// <summary>
/// Works without an event, since its board is named by type alone.
/// </summary>
public sealed class ImmortalBossEventActionOpenLeaderboard : EventButtonBase
{
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent()
    {
        EventManager.SendNewPlayerAction("events_leaderboard");
        LeaderboardsWindow.Open(LeaderboardType.ImmortalBossDamage);
    }
}

/// <summary>Opens one of the two boards of the winter event.</summary>
public abstract class XmasBoardButton(LeaderboardType board) : EventButtonBase
{
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent()
    {
        // The board type is static state of the window and is set first, because the call below
        // passes just the event.
        LeaderboardsWindow.DisplayedLeaderboardType = board;
        LeaderboardsWindow.TryShowForEvent(GameplayEvent);
    }
}

public sealed class XmasEventActionOpenBossLeaderboards() : XmasBoardButton(LeaderboardType.Xmas2021BossDamage);

public sealed class XmasEventActionOpenGoldenBellsLeaderboards() : XmasBoardButton(LeaderboardType.Xmas2021GoldenBell);
