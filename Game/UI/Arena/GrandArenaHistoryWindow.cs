/*
 * Connects the list of fights with the server and shows a note when there are none. OnInit
 * supplies the list's request and its page handler, and OnShow starts the loading. The note
 * appears when a page has come in and the list still holds nothing.
 */
namespace Game.UI;

/// <summary>The player's fights in the grand arena, also those that others have begun. The newest come first.</summary>
public sealed class GrandArenaHistoryWindow : Window
{
    [Serialize] private GrandArenaHistoryList m_list = null!;
    [Serialize] private SceneObject m_empty = null!;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        // A request that is already there is kept, so a source put in beforehand, such as those of
        // the samples, isn't overwritten.
        m_list.serverRequest ??= (skip, count, onComplete) =>
            GrandArenaServiceProxy.RemoteInstance.GetBattleRecords(skip, count, (records, code) => onComplete(records, code));
        m_list.onPage = _ => m_empty.SetActive(!m_list.HasData);
    }

    protected override void OnShow()
    {
        // Hidden before the request, so the note from an earlier opening doesn't stand there while
        // the first page is awaited.
        m_empty.SetActive(false);
        m_list.UpdateContent();
    }

    [Sample]
    private static void Typical(GrandArenaHistoryWindow window)
    {
        GrandArenaState.ResultType[] results =
            [GrandArenaState.ResultType.Victory, GrandArenaState.ResultType.Defeat, GrandArenaState.ResultType.Draw];
        List<PlayerLeaderboardInfo> others = GrandArenaWindow.SampleEnemies();
        List<GrandArenaBattleRecord> records =
        [
            .. Enumerable.Range(0, 12).Select(i => new GrandArenaBattleRecord
            {
                EnemyInfo = others[i % others.Count],
                BattleTs = TimeManager.CurrentTimeGMT0 - i * 9000,
                Result = results[i % 3],
                ScoreDelta = i % 3 == 0 ? 17 : i % 3 == 1 ? -5 : 0,
                IsDefense = i % 2 == 1,
            }),
        ];
        // The first page brings the twelve records; a later one answers NoData, which gives the
        // list no more rows.
        window.m_list.serverRequest = (skip, _, onComplete) =>
            onComplete(skip == 0 ? records : null, skip == 0 ? ServerResponseCodes.OK : ServerResponseCodes.NoData);
    }

    [Sample]
    private static void Empty(GrandArenaHistoryWindow window) =>
        window.m_list.serverRequest = static (_, _, onComplete) => onComplete(null, ServerResponseCodes.NoData);
}
