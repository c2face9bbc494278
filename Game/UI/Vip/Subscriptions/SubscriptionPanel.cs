/*
 * Switches between the block for a running subscription and a card that offers one, and writes the
 * header above them. UpdateElements is the one refresh: it reads SubscriptionStates anew, so it
 * can be called at any time, and it is also tied to claims and to the start of a day.
 */
namespace Game.UI;

/// <summary>The player's subscriptions beside the loot: what they have paid, or what he could have.</summary>
public sealed class SubscriptionPanel : Form
{
    [Serialize] private UIButton2 m_info = null!;
    [Serialize] private UILabel m_noActiveCaption = null!, m_activeCaptionAmount = null!, m_longestTimeLeft = null!;
    [Serialize] private SubscriptionCardElement m_notActiveCard = null!;
    [Serialize] private ActiveSubscriptionElement m_activeSubscription = null!;

    private static SubscriptionStates State => SubscriptionStates.Instance;

    public void UpdateElements()
    {
        UpdateHeader();
        // Collected gold keeps the active block up by itself. With ActiveCount 0 and
        // CollectedGoldAmount 50 the header says that none is active, while the block below still
        // shows.
        bool isActive = State.ActiveCount > 0 || State.CollectedGoldAmount > 0;
        m_activeSubscription.obj.SetActive(isActive);
        m_notActiveCard.obj.SetActive(!isActive);
        if (isActive)
            m_activeSubscription.UpdateContent();
        else
            SetupFirstPrioritySubscription();
    }

    public void OpenSubscriptionInfoWindow() => ModalWindowManager.Instance.AddModalTask<SubscriptionInfoWindow>();

    protected override void OnInit() => m_info.OnAction = OpenSubscriptionInfoWindow;

    protected override void OnEnabled()
    {
        Listen(() => SubscriptionStates.OnClaimed += UpdateElements, () => SubscriptionStates.OnClaimed -= UpdateElements);
        Listen(() => DailyLogicTimer.OnDayStart += UpdateElements, () => DailyLogicTimer.OnDayStart -= UpdateElements);
    }

    private void UpdateHeader()
    {
        int count = State.ActiveCount;
        m_noActiveCaption.obj.SetActive(count == 0);
        m_noActiveCaption.SetTextById(SubscriptionSlots.IsOneInMail ? "SubscriptionWindow_InMail" : "SubscriptionWindow_SubscriptionNone");
        m_activeCaptionAmount.obj.SetActive(count > 0);
        m_activeCaptionAmount.SetTextById("SubscriptionWindow_SubscriptionActive", count);

        // Without a running subscription the sequence is empty and MaxBy gives null, which hides
        // the label. The else branch then formats a null day count that nobody sees.
        SubscriptionState? longest = State.List.Where(state => !state.IsExpired).MaxBy(state => state.DaysLeft);
        m_longestTimeLeft.obj.SetActive(longest is not null);
        if (longest is { IsLifetime: true })
            m_longestTimeLeft.SetTextById("SubscriptionWindow_Lifetime_duration");
        else
            m_longestTimeLeft.SetTextById("SubscriptionWindow_SubscriptionTimeLeft", longest?.TimeLeft.Days);
    }

    private void SetupFirstPrioritySubscription()
    {
        IAPStoreRegularSlot? first = SubscriptionSlots.OnSale.FirstOrDefault();
        // This may undo the SetActive(true) of UpdateElements: when nothing is on sale, neither
        // the card nor the active block shows.
        m_notActiveCard.obj.SetActive(first is not null);
        if (first is not null)
            m_notActiveCard.SetData(new SubscriptionCardData(first));
    }
}
