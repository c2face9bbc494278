/*
 * Turns an event into the action that takes the player to where it is played. FindDestination maps
 * the event's type and first activity to a delegate, or to null where there is nowhere to go. The
 * button's enabled check asks for that delegate without running it, and a press runs it. Most
 * destinations are a lobby mode, a change of game state or a pushed window, while campaign events
 * need the helpers that choose an episode, mine or mission from the event and the player's
 * progress.
 */
namespace Game.UI;

/// <summary>The main button of an event's page: it leads to where the event is played.</summary>
public sealed class EventBeginActivityButton : EventButtonBase
{
    private const int BLACK_GHOST_ID = 19051;

    /// <summary>
    /// A blueprint event needs a ship that suits it. Another event needs a first activity that is
    /// neither Any nor EventShop and that has a destination; an empty list fails the pattern.
    /// </summary>
    public override bool ButtonEnabledCondition => GameplayEvent switch
    {
        null => false,
        { Type: EventType.BlueprintPurchase } => FindShipToUpgrade() is not null,
        var e => e.Activities is [not (EventActivity.Any or EventActivity.EventShop), ..] && FindDestination(e) is not null,
    };

    /// <summary>For who opens the page only to press this.</summary>
    public void ExternalTrigger()
    {
        // Code that calls this from outside gets the same condition as the button, so an event
        // with no destination does nothing.
        if (ButtonEnabledCondition)
            ButtonTriggerEvent();
    }

    public override void ButtonTriggerEvent()
    {
        // Without an event nothing is reported. With one, both reports go out before the
        // destination is looked up, even if that turns out to be null.
        if (GameplayEvent is not { } e)
            return;

        EventManager.SendNewPlayerAction("events_go_to_activity");
        EventManager.SendClickProcessButtonFromEventWindow(e.ServerId);
        FindDestination(e)?.Invoke();
    }

    /// <summary>Null for an activity that is played nowhere.</summary>
    internal static Action? FindDestination(GameplayEvent e)
    {
        // Tested before the activities, so a blueprint event has a destination even with an empty
        // list.
        if (e.Type == EventType.BlueprintPurchase)
            return OpenShipToUpgrade;
        if (e.Activities.Count == 0)
            return null;

        // The first activity alone decides. For a campaign activity the event's type then chooses
        // between a mine and an episode.
        return e.Activities[0] switch
        {
            >= EventActivity.Campaign1 and <= EventActivity.Campaign8 => e.Type == EventType.Mine ? () => GoToMine(e) : () =>
                GoToEpisode(FindEpisode(e)),
            EventActivity.Arena => () => LobbyWindow.SwitchToMode(LobbySlotType.Arena),
            EventActivity.Crusade => () => LobbyWindow.SwitchToMode(LobbySlotType.Crusade),
            EventActivity.Challenge => () => LobbyWindow.SwitchToMode(LobbySlotType.Challenge),
            EventActivity.Boss => () => LobbyWindow.SwitchToMode(LobbySlotType.Boss),
            EventActivity.ShipGraveyard => () => LobbyWindow.SwitchToMode(LobbySlotType.ShipGraveyard),
            EventActivity.FlappyCrusade => StartFlappyCrusade,
            EventActivity.DailyQuests => () => UIHelper.ShowDailyQuests(),
            EventActivity.ShipsFactory => () => Start(GameParamsStorage.Player.ShipsFactoryPlayerLevel, GameState.Factory),
            EventActivity.Promotion => () => GoToMap(Math.Max(Me.CurrentLocationParam - 1, 0)),
            EventActivity.Container1 or EventActivity.Container2 => () => GameStateTransitionTask.Start(GameState.Containers),
            EventActivity.Container3 => OpenEventContainer,
            EventActivity.SkinContainer => () => GameStateTransitionTask.Start(GameState.SkinContainers),
            EventActivity.Halloween => () => GoToFirstMission(e),
            EventActivity.HalloweenBlackGhost => ShowBlackGhost,
            EventActivity.Cyberpunk or EventActivity.Inferno or EventActivity.Xmas2021 or EventActivity.SpringEvent032022 => () =>
                GoToMap(0),
            EventActivity.Invasion => () => Push<InvasionEventStartWindow>(),
            EventActivity.SpinOfFortune => () => Push<RouletteEventWindow>(window =>
                window.CurrentContext = new RouletteEventWindow.Context { EventId = e.ServerId, ConfigId = e.RouletteId }),
            EventActivity.SpaceAdventure => () => Push<AdventureSelectShipWindow>(window =>
                window.CurrentContext = new AdventureSelectShipWindow.Context { EventId = e.ServerId, ConfigId = e.SpaceAdventureId }),
            EventActivity.GenericImmortalBoss => () => Push<PirateBossWindow>(window =>
                window.CurrentContext = new PirateBossWindow.Context { EventId = e.ServerId }),
            _ => null,
        };
    }

    /// <summary>The player's own episode if the event lists it, and else the first that it lists.</summary>
    internal static int FindEpisode(GameplayEvent e)
    {
        // The player's location counts from 1 and episodes from 0: location 3 gives index 2,
        // tested as Campaign1 + 2. If the event lacks it and lists Campaign5 first, the result is
        // 4. This relies on the campaign values being consecutive, and on the first activity being
        // a campaign. Max turns a location of 0 into index 0 instead of -1.
        int own = Math.Max(Me.CurrentLocationParam - 1, 0);
        return e.HasActivityType(EventActivity.Campaign1 + own) ? own : e.Activities[0] - EventActivity.Campaign1;
    }

    /// <summary>The first mine that the player has yet to take; with all taken, the last.</summary>
    internal static void GoToMine(GameplayEvent e)
    {
        // Index() numbers the episodes before the filter, so a locked or missing one does not
        // shift the campaign number of those after it. The result keeps the map's order.
        List<(EpisodeData Episode, MineState Mine)> mines =
        [
            .. from entry in EpisodeStorage.Instance.OrderedItems.Index()
               where entry.Item is not null && Me.IsEpisodeUnlocked(entry.Item, MissionDifficulty.Normal)
                   && e.IsForActivity(EventActivity.Campaign1 + entry.Index)
               let mine = Me.Mines.GetState(entry.Item!.Id)
               where mine is { IsValid: true }
               select (entry.Item!, mine),
        ];
        // The player is told that the mines are locked, and the map stays as it is.
        if (mines.Count == 0)
        {
            Tell("GameplayEventsWindow_Mines_Locked");
            return;
        }

        UIHelper.UncoverStarMap();
        // Find gives a default tuple with a null Episode when every mine is owned; the pattern
        // then fails and the last mine is taken.
        EpisodeMap.TeleportToMine((mines.Find(entry => !entry.Mine.Owned) is { Episode: not null } free ? free : mines[^1]).Episode);
    }

    /// <summary>
    /// An index outside the list, negative ones included, gives null, which the callers handle.
    /// </summary>
    private static EpisodeData? EpisodeAt(int index) => EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(index);

    /// <summary>
    /// Ascending power makes this the weakest ship that suits the purchase, or null if none does.
    /// </summary>
    private static HeroInstance? FindShipToUpgrade() =>
        Me.HeroCollection.Heroes.OrderBy(ship => ship.Power)
            .FirstOrDefault(IAPStoreState.Instance.IsShipSuitableForContextPurchaseTutorial);

    private static void OpenShipToUpgrade()
    {
        // The ship is looked up afresh at the press, as the collection may have changed since the
        // button was enabled.
        if (FindShipToUpgrade() is not { } ship)
            return;

        var context = new ShipWindow.CContext(Me.HeroCollection.Heroes, ship, GameState.Context_PreviousState);
        // The ship window is saved on the hangar's stack before the transition to the hangar
        // starts.
        WindowStack.SaveWindowStack(GameState.Hangar, [new WindowTask<ShipWindow>(window => window.Context = context)], withIgnore: true);
        GameStateTransitionTask.Start(GameState.Hangar);
    }

    private static void Start(int level, GameState state) =>
        LobbyWindow.CheckLevelAndStart(level, () => GameStateTransitionTask.Start(state));

    /// <summary>Also from one map to another.</summary>
    private static void GoToMap(int index)
    {
        if (EpisodeAt(index) is not { } episode)
            return;

        UIHelper.UncoverStarMap();
        // The target travels through static fields, so they are set before the transition starts.
        EpisodeMap.EpisodeToLoad = episode;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
    }

    /// <summary>Says so if it is locked.</summary>
    internal static void GoToEpisode(int index)
    {
        EpisodeData? episode = EpisodeAt(index);
        // An episode that does not exist gets the locked message too, with a null name.
        if (episode is not null && Me.IsEpisodeUnlocked(episode, MissionDifficulty.Normal) && Campaign.IsEpisodeLockDisabled(episode))
            GoToMap(index);
        else
            Tell("GameplayEventsWindow_Campaign_Locked", episode?.Name);
    }

    private static void Tell(string key, params object?[] values) => ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
    {
        message.MessageKey = key;
        message.SetParams(values);
    });

    private static void StartFlappyCrusade()
    {
        // A negative count stands for tries not yet set and is replaced by the configured number.
        // Zero is left alone, since it means that they are used up.
        if (Me.FlappyTries < 0)
            Me.FlappyTries = GeneralData.Current.RemoteConfig.FlappyLives;
        // With no tries left the crusade map opens instead, under its own level requirement.
        if (Me.FlappyTries > 0)
            Start(GameParamsStorage.Player.FlappyPlayerLevel, GameState.Flappy);
        else
            Start(GameParamsStorage.Player.CrusadePlayerLevel, GameState.CrusadeMap);
    }

    private static void OpenEventContainer()
    {
        // Needs a current config with at least one premium drop and a known item; otherwise the
        // press has no effect.
        if (Containers.Instance.FindCurrentConfig(ContainerPosition.Event) is { PremiumDropList.Count: > 0 } config
            && ItemData.Get(config.ItemId) is not null)
            GameStateTransitionTask.Start(GameState.EventContainers);
    }

    private static void GoToFirstMission(GameplayEvent e)
    {
        // The Halloween activity itself stands first, so the whole list is searched for a
        // campaign: Halloween followed by Campaign3 gives index 2. With none listed, Campaign1 is
        // used.
        EventActivity episode = e.Activities.FirstOrDefault(
            activity => activity is >= EventActivity.Campaign1 and <= EventActivity.Campaign8, EventActivity.Campaign1);
        WindowStack.Instance?.Pop();
        EpisodeMap.TeleportToMission(EpisodeAt(episode - EventActivity.Campaign1)?.GetMainMission(0), onComplete: null);
    }

    private static void ShowBlackGhost()
    {
        if (HeroInstance.Create(BLACK_GHOST_ID, level: 1) is { } ship)
        {
            ship.SkinIndex = 1;
            // The way to the skin is offered while the player owns none of it.
            ShipSkinWindow.ShowShipPreview(ship, showGoTo: Me.Inventory.GetCount(HalloweenEventHelper.BlackGhostSkinId) == 0);
        }
    }
}
