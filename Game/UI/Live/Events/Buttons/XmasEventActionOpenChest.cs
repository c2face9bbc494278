namespace Game.UI;

/// <summary>One gift of the winter calendar: it opens on its day, and comes back each day after.</summary>
public sealed class XmasEventActionOpenChest : EventButtonBase
{
    private const int BITS = 32;

    /// <summary>The gift's bit among those taken.</summary>
    [Serialize] private int _giftId;
    [Serialize] private int _daysAfterStartEvent = 1;
    [Serialize] private bool _canWatchAds;

    /// <summary>The item in it.</summary>
    [Serialize] private int _slotId;
    [Serialize] private SceneObject? _enabledRack, _disabledRack, _enabledGift, _disabledGift;
    [Serialize] private UILabel? m_day;

    /// <summary>All that have been on the screen, or were asked before.</summary>
    public static HashSet<XmasEventActionOpenChest> Chests { get; } = [];

    public override bool ButtonEnabledCondition => true;
    public int ItemId => _slotId;

    /// <summary>Whether the player can open one now. Before the page has ever been shown, its gifts are asked all the same.</summary>
    public static bool AnyWaits(GameplayEvent e)
    {
        if (Chests.Count == 0 && UICore.Instance?.GetWindow<NewGameplayEventsWindow>() is { } page)
        {
            foreach (XmasEventActionOpenChest gift in page.All<XmasEventActionOpenChest>(inactive: true))
            {
                gift.GameplayEvent = e;
                Chests.Add(gift);
            }
        }

        return Chests.Any(chest => chest.Check());
    }

    public static void SetAlreadyState(int giftId)
    {
        if (PlayerData.WorkingCopy is { } player)
            player.Xmas2022EventState.SlotsAlreadyGet |= 1 << giftId % BITS;
    }

    /// <summary>Whether its day has come and it has not been taken.</summary>
    public bool Check() => CheckTime() && !CheckAlreadyGet();

    public bool CheckTime() => GameplayEvent is { } e && (TimeManager.CurrentDateTimeGMT0 - e.StartDay).TotalDays > _daysAfterStartEvent;

    public bool CheckAlreadyGet() =>
        PlayerData.WorkingCopy is not { } player || (player.Xmas2022EventState.SlotsAlreadyGet >> _giftId % BITS & 1) != 0;

    public void UpdateState()
    {
        bool hasCome = CheckTime();
        bool isTaken = CheckAlreadyGet();
        _enabledRack?.SetActive(hasCome);
        _disabledRack?.SetActive(!hasCome);
        _enabledGift?.SetActive(hasCome && !isTaken);
        _disabledGift?.SetActive(!hasCome && !isTaken);
    }

    public override void ButtonTriggerEvent()
    {
        if (!Check())
            return;

        // Paid with the bit: whoever quits before the pop-up is closed has the gift all the same.
        List<SecureItemPack> items = ItemHelper.Process(new SecureItemPack(_slotId));
        SetAlreadyState(_giftId);
        GiftClaim.Pay(items);
        DataSync.CommitAll();
        UpdateState();
        TriggerNotificationUpdate();
        ModalWindowManager.Instance.AddModalTask(new ShipCollectedWindow.LaterTask<NewItemWindow>(window =>
        {
            window.Items = items;
            window.AdsType = GameAds.Type.XMasChest22;
            window.CanWatchAds = _canWatchAds;
            window.TitleLocalizationKey = "Common_Reward";
            window.OnDoubled = () => PayDoubled(items, window.Items);
        }));
    }

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        base.UpdateViewFrom(data);
        m_day?.text = Figures.Grouped(_daysAfterStartEvent + 1);
        UpdateState();
    }

    protected override void OnEnableInternal()
    {
        Chests.RemoveWhere(chest => !chest.exists);
        Chests.Add(this);
        DailyLogicTimer.TickGMT0 += OnTick;
        UpdateState();
    }

    protected override void OnDisableInternal() => DailyLogicTimer.TickGMT0 -= OnTick;

    protected override void OnDestroy() => Chests.Remove(this);

    /// <summary>An advertisement has doubled what the pop-up shows.</summary>
    private static void PayDoubled(List<SecureItemPack> paid, List<SecureItemPack> shown)
    {
        List<SecureItemPack> more =
            [.. shown.Zip(paid, (now, before) => new SecureItemPack(now.Id, now.Count - before.Count)).Where(pack => pack.Count > 0)];
        if (more.Count == 0)
            return;

        GiftClaim.Pay(more);
        DataSync.CommitAll();
    }

    private void OnTick(int secondsLeft) => UpdateState();
}
