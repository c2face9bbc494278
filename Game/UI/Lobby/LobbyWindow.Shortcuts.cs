/*
 * Arranges the shortcut column and binds its buttons. UpdateShortcuts collects which shortcuts
 * have content and which have an active badge, lets ShortcutColumn work out the places for the
 * current offset, and applies the result to buttons and arrows. The arrows change the offset and
 * run it again. The flags for offers come from the offer updates and must be set before the column
 * is arranged.
 */
namespace Game.UI;

// The column of shortcuts: three of seven show, and the arrows beside it say what lies beyond.
public sealed partial class LobbyWindow
{
    public const int MaxVisibleShortcuts = 3;

    /// <summary>
    /// From top to bottom. Content, badges and places are matched to the shortcuts by their index
    /// in this list, so all of them must be built from it.
    /// </summary>
    public static readonly IReadOnlyList<ShortcutTypes> ShortcutsOrder =
    [
        ShortcutTypes.VIPStore, ShortcutTypes.InGameActivities, ShortcutTypes.DailySpecialPacks, ShortcutTypes.NewOffers,
        ShortcutTypes.Offers,
        ShortcutTypes.DefeatOffers, ShortcutTypes.Tasks,
    ];

    [Serialize] private UIButton2 m_ScrollShortcutsUp = null!, m_ScrollShortcutsDown = null!;
    [Serialize] private SceneObject? m_ScrollShortcutsUpNotif, m_ScrollShortcutsDownNotif;
    /// <summary>
    /// The local height for each visible place, with index 0 for the first.
    /// </summary>
    [Serialize] private List<float> m_shortcutVerticalPositions = [];

    private bool m_canShowOffers, m_canShowNewOffers, m_canShowDefeatOffers;
    private int m_shorcutsMaxScrollOffset, m_shorcutsSrollOffset;

    public enum ShortcutTypes { DailySpecialPacks = 0, DefeatOffers = 1, InGameActivities = 2, NewOffers = 3, Offers = 4,
        VIPStore = 5, Tasks = 6 }

    /// <summary>
    /// The offset stays between 0 and the last known maximum. With a maximum of 4, going down from
    /// 4 gives 5 and is cut back to 4; going up from 0 stays at 0.
    /// </summary>
    public void ScrollShortcuts(bool up)
    {
        m_shorcutsSrollOffset = Math.Clamp(m_shorcutsSrollOffset + (up ? -1 : 1), 0, m_shorcutsMaxScrollOffset);
        UpdateShortcuts();
    }

    public void ActivateNewOffersButton(bool state) => m_newOffers.isEnabled = state;

    public void UpdateShortcuts()
    {
        bool[] hasContent = [.. ShortcutsOrder.Select(HasContent)];
        // A missing badge counts as inactive. The badge's own switch is read, because a badge on a
        // hidden button must still be able to mark an arrow.
        var column = ShortcutColumn.Arrange(hasContent, [.. ShortcutsOrder.Select(type => BadgeOf(type) is { obj.activeSelf: true })],
            m_shorcutsSrollOffset);
        m_shorcutsMaxScrollOffset = column.MaxOffset;
        // Taken back from the result, since the old offset may lie too far down once a shortcut
        // has lost its content.
        m_shorcutsSrollOffset = column.Offset;
        m_ScrollShortcutsDown.obj.SetActive(column.Offset < column.MaxOffset);
        m_ScrollShortcutsUp.obj.SetActive(column.Offset > 0);
        m_ScrollShortcutsUpNotif?.SetActive(column.WantsUp);
        m_ScrollShortcutsDownNotif?.SetActive(column.WantsDown);
        foreach ((ShortcutTypes type, int? place) in ShortcutsOrder.Zip(column.Places))
        {
            UIButton2 button = ButtonOf(type);
            button.obj.SetActive(place is not null);
            // A null place compares as false, so Value is read only when there is one. A place
            // beyond the list leaves the button at its old height.
            if (place < m_shortcutVerticalPositions.Count)
                button.transform.localPosition = button.transform.localPosition with { y = m_shortcutVerticalPositions[place.Value] };
        }
    }

    private void BindShortcuts()
    {
        Bind(m_quests, "lobby_quests", () => UICore.Instance.GetWindow<StatusPanel>().OpenQuests());
        Bind(m_newOffers, "lobby_offers", OpenNewOffers);
        Bind(m_defeatOffers, "lobby_offers", () =>
        {
            // Counted anew at the click, as the offers may have run out since the button was last
            // updated.
            if (CountOffers(IAPStoreOfferType.DefeatOffer) > 0)
                Queue(new IAPStoreOpenDefeatOfferTask());
        });
        Bind(m_offers, "push_lobby_button", () =>
        {
            EventManager.SendOfferAction("push_lobby_button");
            if (CountOffers(IAPStoreOfferType.Old) > 0)
                Queue(new IAPStoreOpenTask());
        });
        m_vipStore.OnAction = () =>
        {
            EventManager.SendVipStoreOpenWindowEvent(EventManager.VipStoreOpenSource.LobbyButton);
            VIPStore.Open();
        };
        m_dailySpecialPacks.OnAction = DailySpecialPacksWindow.Open;
        m_inGameActivities.OnAction = () => InGameActivitiesWindow.Open(resetCategory: true);
        m_ScrollShortcutsUp.OnAction = () => ScrollShortcuts(up: true);
        m_ScrollShortcutsDown.OnAction = () => ScrollShortcuts(up: false);
        m_ScrollShortcutsUp.GetEventListener().IsTappedOn = true;
        m_ScrollShortcutsDown.GetEventListener().IsTappedOn = true;
    }

    private static int CountOffers(IAPStoreOfferType type) => IAPStoreState.Instance.GetAvailableOfferCount(type);

    private static void OpenNewOffers()
    {
        IAPStoreOfferType type = IAPStoreState.Instance.TypeOfNewOffers;
        if (CountOffers(type) == 0)
            return;

        // Offers of the type New have a task of their own. Any other type opens the general store,
        // which is told through Action to show that type instead of its own choice.
        Queue(type == IAPStoreOfferType.New ? new IAPStoreOpenNewTask() : new IAPStoreOpenTask
        {
            UseABGroups = false,
            Action = window =>
            {
                window.OverrideOfferType = true;
                window.OfferTypeOverriden = type;
            },
        });
    }

    /// <summary>
    /// Only the three offer shortcuts can drop out, so at least four of the seven always have
    /// content.
    /// </summary>
    private bool HasContent(ShortcutTypes type) => type switch
    {
        ShortcutTypes.Offers => m_canShowOffers,
        ShortcutTypes.NewOffers => m_canShowNewOffers,
        ShortcutTypes.DefeatOffers => m_canShowDefeatOffers,
        _ => true,
    };

    /// <summary>
    /// The last arm stands for Tasks. A new type must be added here, in BadgeOf and in
    /// ShortcutsOrder, or it would move the quests button.
    /// </summary>
    private UIButton2 ButtonOf(ShortcutTypes type) => type switch
    {
        ShortcutTypes.DailySpecialPacks => m_dailySpecialPacks,
        ShortcutTypes.DefeatOffers => m_defeatOffers,
        ShortcutTypes.InGameActivities => m_inGameActivities,
        ShortcutTypes.NewOffers => m_newOffers,
        ShortcutTypes.Offers => m_offers,
        ShortcutTypes.VIPStore => m_vipStore,
        _ => m_quests,
    };

    /// <summary>
    /// Must pair each type with the badge that sits on the button from ButtonOf, or an arrow would
    /// announce the wrong shortcut.
    /// </summary>
    private NotificationWidget? BadgeOf(ShortcutTypes type) => type switch
    {
        ShortcutTypes.DailySpecialPacks => m_dailySpecialPacksNotif,
        ShortcutTypes.DefeatOffers => m_defeatOffersNotif,
        ShortcutTypes.InGameActivities => m_inGameActivitiesNotif,
        ShortcutTypes.NewOffers => m_newOffersNotif,
        ShortcutTypes.Offers => m_offersNotif,
        ShortcutTypes.VIPStore => m_vipStoreNotif,
        _ => m_questsNotif,
    };
}
