/*
 * Lists the player's past fights in rows that are filled as records arrive.
 * GrandArenaHistoryList.UpdateContent drops what it holds and asks for the first page through the
 * serverRequest that the window supplies. A row takes a GrandArenaHistoryItem, which is either a
 * record or a spinner, and ShowResult turns the record's outcome and side into text keys.
 */
namespace Game.UI;

public sealed class GrandArenaHistoryItem : StreamedScrollableListItemData<GrandArenaBattleRecord>;

/// <summary>The rows of the history, which come from the server page by page.</summary>
public sealed class GrandArenaHistoryList : StreamedScrollableList<GrandArenaHistoryItem, GrandArenaBattleRecord, GrandArenaHistoryListNode>
{
    /// <summary>Begins anew with the first page.</summary>
    public void UpdateContent()
    {
        // Old records and row contexts are both dropped before HasData is asked, so a list shown
        // again requests its first page.
        ClearData();
        ClearContexts();
        if (!HasData)
            RequestFirstRecordsFromServer();
    }
}

/// <summary>One fight: against whom, how it ended, and what it has changed.</summary>
public sealed class GrandArenaHistoryListNode : ScrollableListNode<GrandArenaHistoryItem>
{
    private const string WINDOW = "GrandArenaHistoryWindow_";

    [Serialize] private SceneObject m_content = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UILabel m_name = null!, m_level = null!, m_scoresDelta = null!, m_time = null!;
    [Serialize] private UILabel m_result = null!, m_fullResult = null!;
    [Serialize] private SceneObject m_scoresUp = null!, m_scoresDown = null!, m_scoresNoChange = null!;

    /// <summary>
    /// ShowResult puts these keys together at run time, so they are named here in full: six for
    /// outcome and side, where a draw gives the bare Attack or Defense, and three for the short
    /// result. A new result type needs its keys here as well.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys =>
    [
        $"{WINDOW}SuccessfulAttack", $"{WINDOW}SuccessfulDefense", $"{WINDOW}FailedAttack", $"{WINDOW}FailedDefense",
        $"{WINDOW}Attack", $"{WINDOW}Defense", $"{WINDOW}Victory", $"{WINDOW}Defeat", $"{WINDOW}Draw",
    ];

    public override void SetContent(GrandArenaHistoryItem item)
    {
        // A spinner, or an item without a record, hides the content and leaves the method below,
        // so the former texts remain underneath, unseen.
        m_content.SetActive(item is { itemType: not StreamedScrollableListItemType.Spinner, ServerData: not null });
        if (item.itemType == StreamedScrollableListItemType.Spinner || item.ServerData is not { } record)
            return;

        // A record may lack its opponent; the name is then empty and the level 0.
        m_name.text = record.EnemyInfo?.FormattedName ?? "";
        UIHelper.AddGMMenuTooltip(this, m_name, m_avatar, record.EnemyInfo);
        m_avatar.obj.SetActive(true);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, record.EnemyInfo);
        m_level.SetTextById("ArenaWindow_EnemyLevel", record.EnemyInfo?.Level ?? 0);
        ShowResult(record);

        int delta = record.ScoreDelta;
        m_scoresDelta.obj.SetActive(delta != 0);
        // For a loss the sign is written by hand and the figure made positive: -5 becomes a minus
        // and Grouped(5). Zero takes this branch too, but its label has been switched off above.
        m_scoresDelta.text = delta > 0 ? Figures.Signed(delta) : $"-{Figures.Grouped(-delta)}";
        m_scoresUp.SetActive(delta > 0);
        m_scoresDown.SetActive(delta < 0);
        m_scoresNoChange.SetActive(delta == 0);
        // The time stamp is shifted to local time first and converted to a date after that.
        m_time.text = TimeFormatter.GetFullDateString(TimeConverter.ConvertUnixTimeToDateTime(TimeManager.UtcToLocal(record.BattleTs)));
    }

    private void ShowResult(GrandArenaBattleRecord record)
    {
        // The first part of the long key. The empty string for a draw is a valid outcome and
        // differs from null, which stands for a result not known here and blanks the short text.
        string? outcome = record.Result switch
        {
            GrandArenaState.ResultType.Victory => "Successful",
            GrandArenaState.ResultType.Defeat => "Failed",
            GrandArenaState.ResultType.Draw => "",
            _ => null,
        };
        m_result.text = outcome is null ? "" : TextStorage.GetText(WINDOW + record.Result);
        // A lost defence gives FailedDefense, a drawn attack just Attack.
        string side = record.IsDefense ? "Defense" : "Attack";
        if (outcome is not null)
            m_fullResult.SetTextById($"{WINDOW}{outcome}{side}");
    }
}
