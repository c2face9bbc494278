namespace Game.UI;

/// <summary>The titles that a player may see, and how each is drawn.</summary>
public static class TitleList
{
    /// <summary>In the place of a title, for wearing none.</summary>
    public const int NONE = -1;

    private static readonly Color s_lacking = new(0.6f, 0.6f, 0.6f);

    /// <summary>First the choice of no title, as null. An event's title that the player lacks is there only while it can be won.</summary>
    public static List<PlayerTitleData?> Get(bool withHidden) =>
        [null, .. PlayerTitleStorage.Instance.Items.Where(title => IsListed(title, withHidden))];

    public static void Show(TitleWidget widget, PlayerTitleData? title)
    {
        bool isOwned = title is null || PlayerTitleManager.HasTitle(title.Id);
        UIHelper.SetTextIfNotNull(widget.Label, title?.Value ?? TextStorage.GetText("ChangeTitleWindow_NoTitle"));
        (widget.Saturate, widget.Color) = isOwned ? (1, Color.white) : (0, s_lacking);
    }

    /// <summary>The running event whose board pays the title.</summary>
    public static GameplayEvent? GetEventForTitle(int titleId)
    {
        foreach ((EventType type, EventActivity[] activities) in GameplayEvents.LeaderboardsWithRewards)
        {
            foreach (EventActivity activity in activities)
            {
                if (GameplayEvents.IsLeaderboardActive(type, activity, out GameplayEvent? live) && Pays(live.LeaderboardRewardId, titleId))
                    return live;
            }
        }

        return null;
    }

    /// <summary>Opens the board that pays a title, if one does now, and says what earns it.</summary>
    public static void LeadTo(int titleId)
    {
        LeaderboardsWindow.TryShowForEvent(GetEventForTitle(titleId));
        Notice.Queue("ChangeTitleWindow_NotAvailable", PlayerTitleData.Get(titleId)?.Desc ?? "");
    }

    private static bool IsListed(PlayerTitleData title, bool withHidden) => PlayerTitleManager.HasTitle(title.Id)
        || ((withHidden || !title.HideUntilReceived)
            && (!title.IsEvent || GetEventForTitle(title.Id)?.GetState(TimeManager.CurrentTimeGMT0) == EventTimeState.Now));

    private static bool Pays(int tableId, int itemId) =>
        GeneralData.Current.LeaderboardRewards.List.Find(table => table.Id == tableId)?.Rewards
        .Exists(bracket => bracket.items.Exists(pack => pack.Id == itemId)) == true;
}
