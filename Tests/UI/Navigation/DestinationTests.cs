/*
 * Sends a far advanced player from the lobby through buttons, price checks and the search list,
 * and compares where he ends up. The button tests read Place, which names the game state or,
 * within the lobby, the window on top of the stack. The price test looks at the offer window and
 * at the purse, and the last test fixes the order in which the sources of items are listed.
 */
namespace Tests;

/// <summary>Buttons and offers that lead the player somewhere: each to its own place, and none at his cost.</summary>
public sealed class DestinationTests : UITest
{
    private static PlayerData Me => PlayerData.Current;

    /// <summary>The page, or the state that isn't the lobby.</summary>
    private static string? Place =>
        GameCore.Instance!.GameState is var state and not GameState.Lobby ? $"{state}" : WindowStack.Instance?.Peek?.WindowType.Name;

    [SetUp]
    public void EnterLobby()
    {
        BeginWithEveryShip();
        // Missions, level and a fresh modal manager come before the lobby is entered, so that it
        // opens for a player who already has them.
        MissionCommands.Reach(MissionData.Get(2001)!, MissionDifficulty.Normal);
        Me.Level = Me.MaxLevel;
        ModalWindowManager.OnRestart();
        Enter(GameState.Lobby);
    }

    /// <summary>
    /// Several destinations may share one place: both campaign buttons end on the episode map. The
    /// set of offers and the undefined value 77 leave the player in the lobby.
    /// </summary>
    [TestCase(ProcessButtonDestinationEnum.Lobby_Main, ExpectedResult = nameof(LobbyWindow))]
    [TestCase(ProcessButtonDestinationEnum.Lobby_ToCrusade, ExpectedResult = nameof(GameState.CrusadeMap))]
    [TestCase(ProcessButtonDestinationEnum.Lobby_ToClan, ExpectedResult = nameof(ClanWindow))]
    [TestCase(ProcessButtonDestinationEnum.Lobby_ToSpaceLoot, ExpectedResult = nameof(SpaceLootWindow))]
    [TestCase(ProcessButtonDestinationEnum.Campaign_FirstEpisode, ExpectedResult = nameof(GameState.Campaign_EpisodeMap))]
    [TestCase(ProcessButtonDestinationEnum.Campaign_LastOpenedEpisode, ExpectedResult = nameof(GameState.Campaign_EpisodeMap))]
    [TestCase(ProcessButtonDestinationEnum.Containers_Simple_Blue, ExpectedResult = nameof(GameState.Containers))]
    [TestCase(ProcessButtonDestinationEnum.Containers_Premium_Gold, ExpectedResult = nameof(GameState.PremiumContainers))]
    [TestCase(ProcessButtonDestinationEnum.Containers_Rare_Red, ExpectedResult = nameof(GameState.EventContainers))]
    [TestCase(ProcessButtonDestinationEnum.Containers_Skin_Violet, ExpectedResult = nameof(GameState.SkinContainers))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Shop_Gold, ExpectedResult = nameof(VIPStore))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Quests_Daily, ExpectedResult = nameof(QuestsWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Clans, ExpectedResult = nameof(ClanWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Events, ExpectedResult = nameof(NewGameplayEventsWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Events_Specific, ExpectedResult = nameof(NewGameplayEventsWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Battlepass, ExpectedResult = nameof(BattlepassWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Friends, ExpectedResult = nameof(FriendWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_OffersSet, ExpectedResult = nameof(LobbyWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_Roulette, ExpectedResult = nameof(RouletteEventWindow))]
    [TestCase(ProcessButtonDestinationEnum.Windows_OffersOld, ExpectedResult = nameof(GameState.Containers))]
    [TestCase(ProcessButtonDestinationEnum.GameState_Hangar, ExpectedResult = nameof(GameState.Hangar))]
    [TestCase((ProcessButtonDestinationEnum)77, ExpectedResult = nameof(LobbyWindow))]
    public string? AButtonLeadsTo(ProcessButtonDestinationEnum destination)
    {
        // The roulette runs in every case, although few destinations could use it, because its
        // server id is handed over as the first parameter.
        string eventId = $"{SampleEvents.Run(EventActivity.GenericRoulette1).ServerId}";
        ProcessButtonActions.HandleCondition(new CompleteMissionCondition { ProcessButtonDestinationValue = destination }, [eventId, null]);
        // A transition takes time, and Place would still name the old state or window if it were
        // read before the last one has ended.
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        Settle();
        return Place;
    }

    [TestCase(CurrencyType.Silver, ExpectedResult = nameof(DialogWindow))]
    [TestCase(CurrencyType.Gold, ExpectedResult = nameof(GoldOfferWindow))]
    [TestCase(CurrencyType.CrusadeCurrency, ExpectedResult = nameof(DialogWindow))]
    [TestCase(CurrencyType.ArenaCurrency, ExpectedResult = nameof(DialogWindow))]
    [TestCase(CurrencyType.GrandArenaCurrency, ExpectedResult = nameof(DialogWindow))]
    [TestCase(CurrencyType.RaidTicket, ExpectedResult = nameof(ShortcutMenuWindow))]
    [TestCase(CurrencyType.Monocrystal, ExpectedResult = nameof(ShortcutMenuWindow))]
    public string APriceThatCantBePaidIsAnsweredWithWhatIsMissing(CurrencyType currency)
    {
        // Holding exactly the price is enough, so 12 against 12 passes without an offer. Against
        // 1246 the player lacks 1246 - 12 = 1234, and that difference, with its thousands set
        // apart, has to be on the window.
        Me.Inventory.SetResource(currency, 12);
        Assert.That(UIHelper.CheckPriceAndShowOffer(new ResourcePrice(currency, 12)), Is.True);
        Assert.That(UIHelper.CheckPriceAndShowOffer(new ResourcePrice(currency, 1246)), Is.False);
        Settle();

        // The check must not take anything, neither when the price can be paid nor when it can't.
        Assert.That(Me.Inventory.GetResource(currency), Is.EqualTo(12));
        Window offer = UI.TopWindow!;
        // The texts of all labels are joined, so the test holds wherever in the window the number
        // stands, and for each kind of window named in the cases.
        Assert.That(string.Join(' ', offer.All<Label>().Select(label => label.text)), Does.Contain("1 234"));
        return offer.name;
    }

    [Test]
    public void WhatEveryPartOfTheGameGivesIsListedInAFixedOrder()
    {
        SampleEvents.Run(EventActivity.Halloween);

        // It closes for four days in every fourteen.
        GeneralData.Current.DynamicEventStore.TimeLimited = false;
        // A condition that accepts every item brings out the full list, and one that accepts none
        // must leave it empty. Campaign stands there twice, so equal texts are not merged; a new
        // source has to be added here at its right position.
        Assert.That(Find(_ => true), Is.EqualTo(
            "Harbour shop | Grand arena shop | Arena shop | Portal shop | Clan shop | Paint shop | Shop | Campaign | Campaign"
                + " | Quests | Ship graveyard | Chests | Paint chest | Offers | Destroyer | Destroyer store | Clan | Journey"));
        Assert.That(Find(_ => false), Is.Empty);
    }

    /// <summary>
    /// The condition is asked with item ids. The shortcuts are joined in the order in which they
    /// come, so a change of order fails the test as well.
    /// </summary>
    private static string Find(Predicate<int> condition) =>
        string.Join(" | ",
            UIHelper.GetSearchShortcuts(null, condition, null, showMinCampaignLevel: true).Select(shortcut => shortcut.Text));
}
