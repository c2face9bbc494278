/*
 * Runs the fights against enemies whose state outlasts a single battle, and joins a clan where
 * that is needed to reach one. MeetFlagships runs straight through on the player's own data.
 * FightTitan and PlayInClan are coroutines that alternate one battle with a mail fetch and a
 * renewal, and their loops test the renewed state. PlayModes calls the titan and the clan behind
 * level checks. Decks are filled by Fill, and each battle is entered by the enemy's own start call
 * before Fight plays it to the end.
 */
namespace Game.Modes;

// What is too big for one battle or for one player: flagships, the titan, and the boss of his clan.
internal sealed partial class PlainPlayer
{
    private const int CLANS_ON_A_PAGE = 20;

    /// <summary>Each flagship patrols one map, and the first five have a trader on board.</summary>
    private static IEnumerable<(DreadnoughtState Flagship, StoreState? Trader)> Flagships
    {
        get
        {
            StoreState?[] traders =
                [Me.DreadnoughtVendorState, Me.DreadnoughtVendorState2, Me.DreadnoughtVendorState3, Me.DreadnoughtVendorState4,
                    Me.DreadnoughtVendorState5];
            // The hundreds digit of the Id, less one, is the index of both the map and the trader:
            // 1203 gives 12, then 2, then index 1, the second of each. A digit of 0 gives -1,
            // which finds no map and drops the flagship. A digit of 6 gives index 5, past the five
            // traders, so the trader is null.
            return from data in DreadnoughtStorage.Instance.Items
                let episode = data.Id / 100 % 10 - 1
                where EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(episode) is { } map && IsOpen(map.MapScene)
                let flagship = Me.Dreadnoughts.GetState(data.Id)
                where flagship is { IsActive: true }
                select (flagship, traders.ElementAtOrDefault(episode));
        }
    }

    /// <summary>He trades before he fires.</summary>
    private void MeetFlagships()
    {
        foreach ((DreadnoughtState flagship, StoreState? trader) in Flagships.ToList())
        {
            if (trader != null)
                Shop(trader);
            // Victories aren't counted, so he fights on until the flagship is no longer active,
            // the start is refused or he has lost twice.
            for (int defeats = 0; defeats < DEFEATS_BEFORE_REPEATS && flagship.IsActive;)
            {
                Reseed();
                flagship.Init();
                if (!DreadnoughtsState.StartBattle(flagship.Id))
                    break;
                if (!Fight())
                    defeats++;
            }
        }
    }

    private IEnumerator FightTitan()
    {
        yield return Renew<TitanStateObserverTask, TitanInfoUpdateRequest>("the titan");
        // The condition reads what the last Renew brought, so the renewal at the end of the body
        // is what lets the loop see a dead titan.
        while (TitanStateObserverTask.TitanInfo is { State: ServiceState.Active, TitanDescription.IsDead: false })
        {
            Me.TitanState.UpdateDeck();
            Fill(Ships.TitanBattle, Strongest.Where(ship => !Me.TitanState.BannedPlayerUnits.Contains(ship.Id)));
            Reseed();
            // The deck stays empty when each of his ships is banned, and then there is nobody to
            // send.
            if (Ships.TitanBattle.IsEmpty() || !Me.TitanState.Start())
                yield break;

            Fight();
            yield return DaysCommand.FetchMail();
            yield return Renew<TitanStateObserverTask, TitanInfoUpdateRequest>("the titan");
        }
    }

    private IEnumerator PlayInClan()
    {
        yield return Renew<ClanDescriptionObserverTask, GetClanDescriptionRequest>("his clan");
        // JoinClan can end without a clan, so the same test follows again. It renews the
        // description after joining, or the second test would still see none.
        if (ClanDescriptionObserverTask.Clan == null)
            yield return JoinClan();
        if (ClanDescriptionObserverTask.Clan == null)
            yield break;

        yield return Renew<ClanBossStateObserverTask, ClanBossInfoUpdateRequest>("the boss of his clan");
        while (Me.ClanBossState.IsValidData)
        {
            // Index pairs each default fleet with its position, which is also the number of the
            // boss deck that it fills.
            foreach ((int index, HeroInstanceDeck fleet) in Ships.GetDefaultDecks(Me.ClanBossState.GetDeckCount()).Index())
                Fill(Ships.GetClanBossDeck(Me.ClanBossState.CurrrentBossId, index), fleet.HeroesAsList);
            Reseed();
            if (!Me.ClanBossState.Start())
                yield break;

            Fight();
            yield return DaysCommand.FetchMail();
            yield return Renew<ClanBossStateObserverTask, ClanBossInfoUpdateRequest>("the boss of his clan");
        }
    }

    /// <summary>The first open clan that the list recommends.</summary>
    private static IEnumerator JoinClan()
    {
        List<ClanClientDescription>? clans = null;
        // A flag of its own marks the answer, because the list may be null even after the callback
        // has run.
        bool isAnswered = false;
        ClanServiceProxy.RemoteInstance.GetRecommendedClans(0, CLANS_ON_A_PAGE, null, (page, _) =>
        {
            clans = page;
            isAnswered = true;
        });
        yield return NetCommands.Until(() => isAnswered, "the clans");
        if (clans?.Find(clan => clan.ClanType == ClanType.Open && clan.MemberCount < clan.Size) is not { } chosen)
            yield break;

        var request = new JoinClanRequest(chosen.ClanId);
        request.Run();
        yield return NetCommands.Until(() => request.HasFinished, "the answer of a clan");
        yield return Renew<ClanDescriptionObserverTask, GetClanDescriptionRequest>("his clan");
    }
}
