namespace Tests;

public sealed class BoardPaymentTests : UITest
{
    /// <summary>A board can still be read when its event was over long ago.</summary>
    private const int SEASON = 100 * 24 * 3600;

    // These are paid with their season, by the mode that they belong to.
    private static readonly LeaderboardType[] s_ofModes =
    [
        LeaderboardType.CurrentArena, LeaderboardType.Titan, LeaderboardType.GrandArena, LeaderboardType.GrandArenaClans,
        LeaderboardType.Clans,
        LeaderboardType.ClanWar, LeaderboardType.BattlePass,
    ];

    /// <summary>Only an event that the calendar doesn't have opens it.</summary>
    private const LeaderboardType CLOSED = LeaderboardType.AncientEyeEventCurrency;

    [Test]
    public void WhatABoardShowsForAPlaceIsPaidByTheServer()
    {
        var content = RemoteContent.Load();
        BeginWithEveryShip();
        List<string> unpaid = [];
        foreach (CalendarEvent entry in content.Calendar.Events.Where(entry => entry.Event > 0))
        {
            int now = entry.Get(entry.GetLatest(START_TIME).Number + 1).Start + 3600;
            TimeManager.SetTime(now);
            RemoteContent today = content.ReadAgain().Date(now);
            GeneralData.Current = today.General;
            HashSet<LeaderboardType> paid = [.. today.Calendar.GetDuePayments(now - SEASON, now + SEASON).Select(due => due.Board)];
            unpaid.AddRange(Enum.GetValues<LeaderboardType>().Except([CLOSED, .. s_ofModes])
                .Where(board => LeaderboardRewards.Pays(board) && !paid.Contains(board))
                .Select(board => $"{entry.Name}: {board}"));
        }

        Assert.That(unpaid, Is.Empty);
    }
}
