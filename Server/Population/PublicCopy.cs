using System.Reflection;

namespace Server;

/// <summary>
/// Makes of a record what others may know of its player. Whatever the record claims, no ship comes out better than the best honest one, and
/// a part that can't be read is left out.
/// </summary>
public sealed class PublicCopy
{
    /// <summary>Nowhere on Earth is it earlier or later, in seconds.</summary>
    private const int FURTHEST_ZONE = 14 * 3600;

    private static readonly PropertyInfo[] s_counters =
        [.. typeof(PlayerProfileStorage).GetProperties().Where(counter => counter.IsDefined(typeof(MemberAttribute)))];

    /// <summary>The design tables must be loaded.</summary>
    public PublicCopy(StoredRecord record)
    {
        PlayerSummary claimed = record.Summary;
        int level = Math.Clamp(claimed.Level, 1, GameParamsStorage.Player.MaxLevel);
        Player = new PublicPlayer
        {
            Name = claimed.Name ?? "",
            Level = level,
            Experience = Math.Clamp(claimed.Experience, 0, Math.Max(GameParamsStorage.Player.GetExpForLevel(level + 1), 0)),
            VipLevel = Math.Clamp(claimed.VIPLevel, 0, GameParamsStorage.Player.MaxVIPLevel),
            TitleId = Known<PlayerTitleData>(claimed.EquippedTitleId),
            AvatarId = Known<AvatarData>(claimed.AvatarData?.Id),
            FrameId = Known<FrameData>(claimed.FrameData?.Id),
            TimeZone = Math.Abs((long)claimed.TimeZone) <= FURTHEST_ZONE ? claimed.TimeZone : 0,
            Blacklist = claimed.Blacklist ?? [],
            ValentineSubscriptions = claimed.Subscriptions?.List?.Count(subscription => subscription?.IsValentine == true) ?? 0,
            Counters = claimed.PlayerProfileStorage ?? new PlayerProfileStorage(),
        };
        foreach (PropertyInfo counter in s_counters)
        {
            if (Convert.ToInt64(counter.GetValue(Player.Counters), null) < 0)
                counter.SetValue(Player.Counters, Convert.ChangeType(0, counter.PropertyType, null));
        }

        Attempt(() => ReadStock(record.Read<StoredStock>()));
        Attempt(() => Fleet = ReadFleet(record.Read<StoredFleet>()));
    }

    public PublicPlayer Player { get; }

    /// <summary>Null where it can't be read, or has no ship. Such a player is nobody's opponent.</summary>
    public PublicFleet? Fleet { get; private set; }

    private static int Known<T>(int? id) where T : ItemData => id is { } known && ItemData.Get(known) is T ? known : -1;

    /// <summary>Damaged data fails in as many ways as the records have setters, and they all mean the same.</summary>
    private static void Attempt(Action read)
    {
        try
        {
            read();
        }
        catch (Exception)
        {
            // He comes without it.
        }
    }

    private void ReadStock(StoredStock claimed)
    {
        Dictionary<int, long> stock = claimed.Count();
        Player.Looks = [.. stock.Where(stack => stack.Value > 0 && ItemData.Get(stack.Key) is AvatarData or FrameData or PlayerTitleData)
            .Select(stack => stack.Key)];
        long tries = stock.GetValueOrDefault(CurrencyStorage.GetResourceId(CurrencyType.ClanBossLife));
        Player.ClanBossTriesLeft = (int)Math.Clamp(tries, 0, int.MaxValue);
        Player.ClanBossDay = Math.Max((int)((claimed.ClanBoss?.Ts ?? default) - DateTime.UnixEpoch).TotalDays, 0);
    }

    private PublicFleet? ReadFleet(StoredFleet claimed)
    {
        var crew = new Crew();
        crew.Members.AddRange(CrewStorage.Instance.Items.Select(officer => new CrewMember
        {
            Id = officer.Id,
            Level = Math.Clamp(claimed.Crew.GetMemberWithId(officer.Id)?.Level ?? 0, 0, CrewStorage.Const.MaxLevel),
        }));

        // An echo is sung by a ship, and owned by nobody.
        var ships = new HeroCollection
        {
            Heroes = [.. claimed.Heroes.Heroes.DistinctBy(ship => ship.Id).Where(ship => ship.Id != HeroStorage.Const.PhantomId)
                .Select(ship => ship.CopyWithinReach()).OfType<HeroInstance>()],
        };
        ships.Heroes.ForEach(ship => ship.Crew = crew);
        if (ships.Empty)
            return null;

        List<HeroDeck> strongest = [.. ships.GetDefaultDecks(HeroCollection.GRAND_ARENA_DECK_COUNT).Select(DeckOf)];
        HashSet<int> flying = [];
        List<HeroDeck> grandArena = [.. claimed.Heroes.GrandArenaDefenseDecks.Take(strongest.Count).Select(deck => Pick(deck, flying))];
        var fleet = new PublicFleet
        {
            Crew = crew,
            Strongest = strongest[0],
            Arena = Choose(claimed.Heroes.ArenaDeck),
            GrandArena = flying.Count > 0 ? grandArena : strongest,
            ClanWar = Choose(claimed.Heroes.ClanWarDefDeck),
            Profile = Choose(claimed.Heroes.PlayerProfileDefenseDeck),
        };
        HeroDeck[] met = [fleet.Strongest, fleet.Arena, fleet.ClanWar, fleet.Profile, .. fleet.GrandArena];
        fleet.Ships = ships.Heroes.FindAll(ship => Array.Exists(met, deck => deck.Contains(ship.Id)));

        Player.Power = HeroPower.GetPower(ships.GetInstanceDeck(fleet.Strongest));
        Player.FleetPower = ships.GetSummaryPower();
        Player.ShipCount = ships.Count;
        Player.Stars = (int)ships.Heroes.Sum(ship => ship.RankExWithUpgradeLevel);
        Player.DestroyerWaves = Math.Max(claimed.Destroyer?.MaxWavesCompleted ?? -1, -1);
        return fleet;

        HeroDeck Choose(HeroDeck set) => Pick(set, []) is var chosen && !chosen.IsEmpty() ? chosen : strongest[0];

        // A record may name a ship in several places, but nobody meets it twice.
        HeroDeck Pick(HeroDeck set, HashSet<int> taken)
        {
            var deck = new HeroDeck();
            for (int place = 0; place < HeroDeckBase.DeckSize; place++)
            {
                if (ships.Contains(set[place]) && taken.Add(set[place]))
                    deck.SetAtSlot(set[place], place);
            }

            return deck;
        }
    }

    private static HeroDeck DeckOf(HeroInstanceDeck fleet)
    {
        var deck = new HeroDeck();
        for (int place = 0; place < fleet.Size; place++)
            deck.SetAtSlot(fleet[place]?.Id ?? HeroCollection.INVALID_ID, place);
        return deck;
    }
}
