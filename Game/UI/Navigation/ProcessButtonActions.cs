/*
 * Turns a configured destination and its two loosely typed parameters into a move through the
 * game: a change of state, a lobby mode, a window or an advert. HandleCondition picks the method
 * for the destination and runs it; the methods are public and can be called directly too.
 * Parameters arrive as objects and pass through ReadInt, which yields null for anything but a
 * whole number in text, so each method decides what a missing or bad value leads to: a fallback
 * page, a general view or nothing. No state is kept here apart from the logger.
 */
using System.Globalization;

namespace Game.UI;

/// <summary>
/// Leads the player where the server's configuration wants a button to go. Destinations and parameters come as stored numbers and texts.
/// </summary>
public static class ProcessButtonActions
{
    private static readonly Logger s_log = LogManager.GetLogger(nameof(ProcessButtonActions));

    /// <param name="data">The condition's two parameters. A destination that this version doesn't know does nothing.</param>
    public static void HandleCondition(BaseCondition condition, IReadOnlyList<object?> data)
    {
        // A list that is too short gives null, which the methods treat like an unreadable
        // parameter.
        object? first = data.ElementAtOrDefault(0);
        object? second = data.ElementAtOrDefault(1);
        // The arms only choose a delegate, so nothing runs before the call below. None is logged
        // as an error, while an unknown value stays silent.
        Action? go = condition.ProcessButtonDestinationValue switch
        {
            ProcessButtonDestinationEnum.None => () => s_log.Error("None is selected as process action"),
            ProcessButtonDestinationEnum.Lobby_Main => LobbyMain,
            ProcessButtonDestinationEnum.Lobby_ToCrusade => LobbyCrusade,
            ProcessButtonDestinationEnum.Lobby_ToClan => LobbyToClan,
            ProcessButtonDestinationEnum.Lobby_ToSpaceLoot => LobbyToSpaceLoot,
            ProcessButtonDestinationEnum.Campaign_FirstEpisode => CampaignFirstEpisode,
            ProcessButtonDestinationEnum.Campaign_LastOpenedEpisode => CampaignLastOpenedEpisode,
            ProcessButtonDestinationEnum.Containers_Simple_Blue => ContainersSimpleBlue,
            ProcessButtonDestinationEnum.Containers_Premium_Gold => ContainersPremiumGold,
            ProcessButtonDestinationEnum.Containers_Rare_Red => ContainersRareRed,
            ProcessButtonDestinationEnum.Containers_Skin_Violet => ContainersSkinViolet,
            ProcessButtonDestinationEnum.Windows_Shop_Gold => () => WindowsShopGold(first),
            ProcessButtonDestinationEnum.Windows_Quests_Daily => WindowsQuestsDaily,
            ProcessButtonDestinationEnum.Windows_Clans => WindowsClans,
            ProcessButtonDestinationEnum.Windows_Events => () => WindowsEvents(null, second),
            ProcessButtonDestinationEnum.Windows_Events_Specific => () => WindowsEvents(first, second),
            ProcessButtonDestinationEnum.Windows_Battlepass => WindowsBattlePass,
            ProcessButtonDestinationEnum.Windows_Friends => WindowsFriends,
            ProcessButtonDestinationEnum.Windows_OffersSet => WindowsOfferSet,
            ProcessButtonDestinationEnum.Windows_Roulette => () => WindowsRoulette(first as string),
            ProcessButtonDestinationEnum.Windows_OffersOld => () => WindowsOffersWindow(first as string),
            ProcessButtonDestinationEnum.GameState_Hangar => GameStateHangar,
            ProcessButtonDestinationEnum.Trials_WatchAd => () => WatchAd(GameAds.Type.Trial),
            _ => null,
        };
        go?.Invoke();
    }

    public static void LobbyMain() => GameStateTransitionTask.Start(GameState.Lobby);

    public static void LobbyCrusade() => LobbyWindow.SwitchToMode(LobbySlotType.Crusade);

    public static void LobbyToClan() => LobbyWindow.SwitchToMode(LobbySlotType.Clans);

    public static void LobbyToSpaceLoot() => LobbyWindow.SwitchToMode(LobbySlotType.Rewards);

    public static void CampaignFirstEpisode() => GameStateTransitionTask.StartCampaign_FirstEpisode(EpisodeMap.TransitionTypes.None);

    public static void CampaignLastOpenedEpisode() =>
        GameStateTransitionTask.StartCampaign_LastOpenedEpisode(EpisodeMap.TransitionTypes.None);

    public static void ContainersSimpleBlue() => GameStateTransitionTask.Start(GameState.Containers);

    public static void ContainersPremiumGold() => GameStateTransitionTask.Start(GameState.PremiumContainers);

    public static void ContainersRareRed() => GameStateTransitionTask.Start(GameState.EventContainers);

    public static void ContainersSkinViolet() => GameStateTransitionTask.Start(GameState.SkinContainers);

    /// <summary>An offer that the store can't open leads to its first page.</summary>
    public static void WindowsShopGold(object? offerIdObject)
    {
        // The store is asked for an offer only if the parameter names one: "12" tries offer 12,
        // whereas "-1", "abc" or null go straight to Open.
        if (!GetParamFromCondition(offerIdObject, out int offerId) || !VIPStore.TryOpenOffer(offerId))
            VIPStore.Open();
    }

    public static void WindowsQuestsDaily() => WindowStack.Create().Push<QuestsWindow>();

    /// <summary>
    /// Pushes no window: it ends in the same lobby mode as LobbyToClan.
    /// </summary>
    public static void WindowsClans() => LobbyToClan();

    /// <param name="hitProcessAfterShow">"True" presses the event's own button and opens nothing.</param>
    public static void WindowsEvents(object? eventIdAsIntParam, object? hitProcessAfterShow)
    {
        // Only the exact text "True" counts; "true" or a boxed bool leaves the flag off, and the
        // window is opened.
        var context = new NewGameplayEventsWindow.Context { HitProcessAfterShow = hitProcessAfterShow is "True" };
        // Without a readable number EventId keeps its default, as it does for Windows_Events,
        // which passes null on purpose.
        if (ReadInt(eventIdAsIntParam) is { } eventId)
            context.EventId = eventId;

        if (context.HitProcessAfterShow)
        {
            // Works on the window instance without pushing it on a stack. Lead has to come before
            // ForceSetContent, so that the content is set with this context and not with an
            // earlier one.
            NewGameplayEventsWindow window = UICore.Instance.GetWindow<NewGameplayEventsWindow>();
            Lead(window);
            window.ForceSetContent();
        }
        else
        {
            WindowStack.Create().Push<NewGameplayEventsWindow>(Lead);
        }

        // Shared by both branches, so that the window gets the same context whether it is opened
        // or only has its button pressed.
        void Lead(NewGameplayEventsWindow window)
        {
            window.CurrentContext = context;
            window.EventActivityType = EventActivity.Any;
        }
    }

    public static void WindowsBattlePass()
    {
        // Between seasons the button does nothing.
        if (GeneralData.Current.Battlepass.CurrentSeason is not null)
            WindowStack.Create().Push<BattlepassWindow>();
    }

    public static void WindowsFriends() => WindowStack.Create().Push<FriendWindow>();

    public static void WindowsOfferSet()
    {
        // A missing store gives null, and null > 0 is false, so it counts as having no offers.
        if (IAPStoreState.Instance?.GetAvailableOfferCount(IAPStoreOfferType.Set) > 0)
            ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenSetOffersTask());
    }

    public static void WindowsRoulette(object? rouletteEventId)
    {
        try
        {
            // An unreadable id or an event that can't be found ends here without a message.
            if (ReadInt(rouletteEventId) is not { } eventId || GameplayEvents.GetEvent(eventId) is not { } roulette)
                return;

            var stack = WindowStack.Create();
            // Drops roulette tasks already in the stack, so that the push below leaves just one.
            stack.RemoveAll(task => task.WindowType == typeof(RouletteEventWindow));
            // Set on the window before it is pushed. The parameter holds only the event's id; the
            // roulette's own id is looked up from that event.
            UICore.Instance.GetWindow<RouletteEventWindow>().CurrentContext =
                new RouletteEventWindow.Context { EventId = eventId, ConfigId = roulette.RouletteId };
            stack.Push<RouletteEventWindow>();
        }
        catch (Exception error)
        {
            s_log.Error(error.Message);
        }
    }

    /// <summary>Without an offer to show it leads to the chests.</summary>
    /// <param name="offerIdAsIntParam">-1 for all offers.</param>
    public static void WindowsOffersWindow(object? offerIdAsIntParam)
    {
        const int ALL = -1;
        IAPStoreState? store = IAPStoreState.Instance;
        // Written as !(count > 0) because a missing store gives null: the comparison is then false
        // and the negation leads to the chests, where count <= 0 would let null through. The
        // offer's state is asked only for a particular id, so "-1" passes with any old offer in
        // the store, while "7" needs offer 7 to be available.
        if (!(store?.GetAvailableOfferCount(IAPStoreOfferType.Old) > 0) || ReadInt(offerIdAsIntParam) is not { } offerId
            || (offerId != ALL && store.GetOfferState(offerId, false) is not { IsAvailable: true }))
        {
            ContainersSimpleBlue();
            return;
        }

        // If the offer fails to show later on, the player ends at the same chests as when the
        // checks above fail.
        var task = new IAPStoreOpenTask { OnOfferShowError = ContainersSimpleBlue, TriggerSource = TaskBase.TriggerSourceType.Player };
        // For all offers the task keeps its own Action; only a particular offer marks the window
        // as triggered and selects its slot.
        if (offerId != ALL)
            task.Action = window =>
            {
                window.IsTriggered = true;
                window.SlotId = offerId;
            };
        ModalWindowManager.Instance.AddModalTask(task, ModalWindowManager.s_exceptBattlePredicate);
    }

    public static void GameStateHangar() => GameStateTransitionTask.Start(GameState.Hangar);

    /// <param name="adType">A <see cref="GameAds.Type"/>.</param>
    public static void WatchAd(object adType)
    {
        try
        {
            // Unboxing throws if the object is null or, say, a text; the catch below then shows
            // the same message as when no advert can be had.
            var type = (GameAds.Type)adType;
            if (GameCore.Ads is { } ads && ads.HasTries(type))
                ads.Process(type, onFinished: null);
            else
                ShowAdUnavailableError();
        }
        catch (Exception error)
        {
            s_log.Error(error.Message);
            ShowAdUnavailableError();
        }
    }

    /// <summary>Whether a parameter names something; -1 and what is no number don't.</summary>
    public static bool GetParamFromCondition(object? input, out int param)
    {
        // Null and "-1" both become -1, so param is -1 whenever the result is false.
        param = ReadInt(input) ?? -1;
        return param != -1;
    }

    public static void ShowAdUnavailableError() => ModalWindowManager.Instance.AddModalTask<ImportantMessageWindow>(
        message => message.MessageKey = "Ad_Unavailable_RightNow", ModalWindowManager.s_everywherePredicate);

    /// <summary>
    /// Accepts text only: a boxed 5 gives null, as do "1.5" and a number too large for an int. "-1"
    /// is passed on as a number, which WindowsOffersWindow needs for all offers; only
    /// GetParamFromCondition takes it for nothing. The invariant culture keeps the reading
    /// independent of the device's language.
    /// </summary>
    private static int? ReadInt(object? input) =>
        input is string text && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : null;
}
