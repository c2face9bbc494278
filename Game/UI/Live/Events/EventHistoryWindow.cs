/*
 * Tells an event's story and pays its reward once. CurrentContext must be set before the window
 * shows, as OnShow takes the title, text and rewards from its event. Whether the reward was
 * collected is asked of the context's handler, which ClaimRewards also tells about the payment.
 */
namespace Game.UI;

/// <summary>The story behind a live event.</summary>
public sealed class EventHistoryWindow : HistoryWindowBase
{
    public Context? CurrentContext { get; set; }

    public override bool IsRewardRecieved
    {
        // Without a context the comparison is null != false, which is true: the reward counts as
        // received and nothing can be claimed.
        get => CurrentContext?.HistoryRewardHandler.IsHistoryRewardReceived != false;
        set => CurrentContext?.HistoryRewardHandler.IsHistoryRewardReceived = value;
    }

    public override void ClaimRewards()
    {
        if (IsRewardRecieved || CurrentContext is not { } context)
            return;

        // Marked before paying, so that UpdateInterface already reads the new state.
        context.HistoryRewardHandler.MarkHistoryRewardReceived();
        Pay(context.Event.HistoryReward);
        UpdateInterface();
        EventManager.SendEventHistoryRewardReceived(context.Event, (int)Time.real - OpenTime);
    }

    protected override void OnShow()
    {
        // Leaves before base.OnShow too, so a window without a context stays unfilled.
        if (CurrentContext is not { Event: var e })
            return;

        EventManager.SendEventHistoryOpen(e);
        Title = GetHeader(e);
        // The story may name its own dates through these two placeholders; a text without them
        // passes unchanged.
        Description = e.Description2.GetStringForCurrentLanguage()
            .Replace("{event_start_date}", TimeFormatter.GetDateString(e.StartDay))
            .Replace("{event_end_date}", TimeFormatter.GetDateString(e.EndDay));
        Rewards = [.. e.HistoryReward];
        base.OnShow();
    }

    [Sample] private static void Unread(EventHistoryWindow window) => Tell(window, isReceived: false);
    [Sample] private static void Read(EventHistoryWindow window) => Tell(window, isReceived: true);

    private static void Tell(EventHistoryWindow window, bool isReceived)
    {
        // Prefers a configured event that has a reward, since the samples differ only in whether
        // it was received.
        GameplayEvent told = GeneralData.Current.GameplayEventsData.Events.Find(e => e.HistoryReward.Count > 0)
            ?? SampleEvents.Run(EventActivity.EventHistory);
        window.CurrentContext = new Context(new EventHistoryData { RewardHasClaimed = isReceived }, told);
    }

    /// <summary>
    /// The custom header wins only if its key is set and has a text. An empty key falls back to the
    /// event's name silently, a key without a text does so with a logged error.
    /// </summary>
    private static string GetHeader(GameplayEvent e)
    {
        string name = e.Name.GetStringForCurrentLanguage();
        if (e.EventHistorySettings is not { CustomHeaderKey: { Length: > 0 } key })
            return name;
        if (TextStorage.GetTextOrEmptyIfNotExist(key) is { Length: > 0 } header)
            return header;

        KzLog.Error($"Event {e.ServerId} history header not found, using event name instead");
        return name;
    }

    /// <summary>Whose story it is, and who knows whether its reward was collected.</summary>
    public sealed record Context(IHistoryRewardHandler HistoryRewardHandler, GameplayEvent Event);
}
