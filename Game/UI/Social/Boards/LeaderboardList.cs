namespace Game.UI;

public sealed class LeaderboardListItem : StreamedScrollableListItemData<ILeaderboardEntry>;

/// <summary>
/// The places of a board, page by page. The server ends every page with the player's own place, which goes to the window's foot.
/// </summary>
public sealed class LeaderboardList : StreamedScrollableList<LeaderboardListItem, ILeaderboardEntry, LeaderboardListNode>
{
    /// <summary>Gets the own place, counted from 0 and negative without one, the score and a second score.</summary>
    public Action<int, int, int>? updateClientInfo { get; set; }

    public void UpdateContent()
    {
        if (!HasData)
            RequestFirstRecordsFromServer();
    }

    /// <summary>Empties the list and begins anew at a place.</summary>
    public void Restart(int skip)
    {
        ClearData();
        ClearContexts();
        firstRequestSkip = skip;
        UpdateContent();
    }

    protected override void preprocessData(RequestContext context)
    {
        base.preprocessData(context);
        if (context.data is not [.., var own])
            return;

        if (own is ClanBossLeaderboardInfo)
        {
            foreach (ClanBossLeaderboardInfo entry in context.data.OfType<ClanBossLeaderboardInfo>()
                .Where(entry => entry.ClientId == PlayerSession.ClientId))
                updateClientInfo?.Invoke(entry.Rank, entry.Scores, entry.ScoresDaily);
        }
        else
        {
            updateClientInfo?.Invoke(own.Rank, own.Scores, (own as ClanLeaderboardInfo)?.AdditionalScore ?? 0);
        }

        context.data.RemoveAt(context.data.Count - 1);
    }
}
