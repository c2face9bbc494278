namespace Game.UI;

public sealed class LeaderboardListItem : StreamedScrollableListItemData<ILeaderboardEntry>;

/// <summary>
/// The places of a board, page by page: the first three on a podium, the others as rows below it. The server ends every page with the
/// player's own place, which goes to the window's foot.
/// </summary>
public sealed class LeaderboardList : StreamedScrollableList<LeaderboardListItem, ILeaderboardEntry, LeaderboardListNode>
{
    [Serialize] private SceneObject m_podium = null!;
    [Serialize] private LeaderboardListNode m_first = null!, m_second = null!, m_third = null!;

    /// <summary>Gets the own place, counted from 0 and negative without one, the score and a second score.</summary>
    public Action<int, int, int>? updateClientInfo { get; set; }

    private LeaderboardListNode[] Podium => [m_first, m_second, m_third];

    /// <summary>The first place in view, counted from 0; also 0 when it follows the podium.</summary>
    public int TopPlace
    {
        get
        {
            float top = ViewBounds.max.y;
            int rank = activeNodes.FirstOrDefault(row => row.center.y < top)?.linkToData?.Value.ServerData?.Rank ?? 0;
            return rank <= Podium.Length ? 0 : rank;
        }
    }

    public void UpdateContent()
    {
        if (!HasData)
            RequestFirstRecordsFromServer();
    }

    /// <summary>Shows a board from a place on.</summary>
    public void Begin(int skip)
    {
        Func<bool> isAwaited = Ask();
        m_podium.SetActive(false);
        Array.ForEach(Podium, card => card.obj.SetActive(false));
        Restart(skip);

        // The first page doesn't hold the first places then. The answer ends with the player's own.
        if (skip > 0)
        {
            serverRequest?.Invoke(0, Podium.Length, (entries, _) =>
            {
                if (isAwaited())
                    ShowPodium(entries?.SkipLast(1) ?? []);
            });
        }
    }

    /// <summary>Empties the rows and begins anew at a place of the same board.</summary>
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
        ShowPodium(context.data);
    }

    protected override LeaderboardListItem Wrap(ILeaderboardEntry record) =>
        new() { ServerData = record, ignored = record.Rank < Podium.Length };

    /// <summary>A page may hold only some of the first places. The others stay as they are.</summary>
    private void ShowPodium(IEnumerable<ILeaderboardEntry> entries)
    {
        foreach (ILeaderboardEntry entry in entries.Where(entry => exists && entry.Rank < Podium.Length))
        {
            m_podium.SetActive(true);
            Podium[entry.Rank].obj.SetActive(true);
            Podium[entry.Rank].SetContent(new LeaderboardListItem { ServerData = entry });
        }
    }
}
