/*
 * One row of a subscription list, drawn from a slot, a state, or both. A state makes it a running
 * subscription with its time left; without one the row is marked inactive and offers its button.
 * The button only passes the row's data to OnProcessClick, so the owner of the list decides what
 * happens.
 */
namespace Game.UI;

/// <summary>A subscription that the player has, or could have.</summary>
public sealed class SubscriptionInfoElement : Form
{
    public const string ELEMENT_INFO_KEY = "SubscriptionInfoWindow_ElementInfo";
    public const string LIFETIME_ELEMENT_INFO_KEY = "SubscriptionInfoWindow_LifetimeElementInfo";
    public const string DEFAULT_ICON = "store_item_06";

    [Serialize] private Sprite m_sprite = null!;
    [Serialize] private UILabel m_description = null!, m_timeLeft = null!, m_notActive = null!;
    [Serialize] private SceneObject m_timeLeftContainer = null!;
    [Serialize] private UIButton2 m_processButton = null!;

    private Data? m_data;

    public Action<Data>? OnProcessClick { get; set; }

    public bool HasSubscriptionData => m_data?.SubscriptionState is not null;

    public void SetData(Data data)
    {
        m_data = data;
        // The default icon serves both a missing slot and a slot without an icon name. If the
        // asset isn't found, the sprite is hidden.
        var icon = SpriteAsset.Find("store_items/" + (data.Slot?.IconStr ?? DEFAULT_ICON));
        m_sprite.obj.SetActive(icon is not null);
        m_sprite.ShowIfAny(icon);
        (int days, int count) = data.Slot is { } slot ? (slot.SubscriptionDays, slot.SubscriptionItem.Count)
            : Describe(data.SubscriptionState);
        // Without a slot, the days run from the start of the day of StartTime. For a day starting
        // at 00:00, a start at 15:00 on day 1 and an end at 00:00 on day 31 give 30; counting from
        // 15:00 would give 29.
        if (days >= SubscriptionState.LIFETIME_DAYS)
            m_description.SetTextById(LIFETIME_ELEMENT_INFO_KEY, count);
        else
            m_description.SetTextById(ELEMENT_INFO_KEY, days, count);

        m_notActive.obj.SetActive(!HasSubscriptionData);
        m_timeLeftContainer.SetActive(HasSubscriptionData);
        m_processButton.obj.SetActive(!HasSubscriptionData);
        // Without a state the time left is null, which doesn't show, as its container was hidden
        // above.
        if (data.SubscriptionState is { IsLifetime: true })
            m_timeLeft.SetTextById("SubscriptionInfoWindow_LifetimeElementStateActive");
        else
            m_timeLeft.SetTextById("SubscriptionInfoWindow_ElementStateActive", data.SubscriptionState?.TimeLeft.Days);
    }

    public void ProcessButtonEvent()
    {
        if (m_data is { } data)
            OnProcessClick?.Invoke(data);
    }

    protected override void OnInit() => m_processButton.OnAction = ProcessButtonEvent;

    /// <summary>One that came by mail has no slot to tell of it.</summary>
    private static (int Days, int Count) Describe(SubscriptionState? state) => state is null
        ? (0, 0)
        : ((state.EndTime - TimeManager.GetDayStartByTime(state.StartTime)).Days, state.Items.FirstOrDefault()?.Count ?? 0);

    /// <summary>
    /// A null state means an offer not taken; a null slot means that the description has to come
    /// from the state.
    /// </summary>
    public sealed record Data(IAPStoreRegularSlot? Slot, SubscriptionState? SubscriptionState)
    {
        public static Data CreateInstance(IAPStoreRegularSlot? slot, SubscriptionState? state) => new(slot, state);

        public static Data CreateInstance(SubscriptionState state) => new(null, state);
    }
}
