namespace Game.UI;

/// <summary>Ships for the samples of windows, the same on every run. They belong to nobody.</summary>
public static class SampleFleets
{
    private static IReadOnlyList<HeroData> Heroes => [.. HeroStorage.Instance.Items.Where(hero => hero.MatchmackingReady)];

    /// <summary>Neighbouring numbers give ships of other factions, levels and colours.</summary>
    public static HeroInstance Ship(int number, int? level = null)
    {
        int grown = level ?? 24 + number * 7 % 30;
        return HeroInstance.Create(
            UnitInfo.Create(Heroes[number * 7 % Heroes.Count].Id, grown, 2 + number % 3, grown, 4 + number * 3 % 11))!;
    }

    public static HeroInstanceDeck Deck(int first, int count = HeroDeckBase.DeckSize, int? level = null)
    {
        var deck = new HeroInstanceDeck();
        for (int i = 0; i < count; i++)
            deck.Add(Ship(first + i, level));
        return deck;
    }

    public static PlayerInfo Opponent() => new()
    {
        Name = "Maddock Reeve",
        Level = 31,
        VipLevel = 2,
        AvatarData = Avatars.Pick(AvatarStorage.Instance.Items, playerId: 4),
        Deck = Deck(4),
        LastActiveTime = DateTime.UtcNow.AddHours(-2).Ticks,
    };

    public static ArmyInfo Army(int first = 0, int level = 12, int count = Player.MaxUnits) => ArmyInfo.Create(MobStorage.Instance.Items
        .Where(mob => !mob.TagsEnum.Has(UnitTags.Type.Boss) && mob.RoleId != HeroRole.s_trashMobRoleId && mob.ActiveAbilities.Count > 0)
        .Skip(first)
        .Take(count)
        .Select(mob => UnitInfo.Create(mob.Id, level, 2, level, 2)));

    public static ArmyInfo Boss(int level = 30) =>
        ArmyInfo.Create(
            [UnitInfo.Create(MobStorage.Instance.Items.First(mob => mob.TagsEnum.Has(UnitTags.Type.Boss)).Id, level, 4, level, 6)]);

    /// <summary>Two of the player's ships, to be shown as lost or banned.</summary>
    public static List<int> SpentShips() =>
        [.. FleetSorter.ByPower(PlayerData.Current.HeroCollection.Heroes).Skip(1).Take(2).Select(ship => ship.Id)];

    /// <summary>Those two without health, and two more with a part of it.</summary>
    public static List<UnitInfo> WornShips() =>
    [
        .. FleetSorter.ByPower(PlayerData.Current.HeroCollection.Heroes).Skip(1).Take(4).Select((ship, i) =>
            new UnitInfo { Id = ship.Id, Health01 = i < 2 ? 0 : i * 0.25f, Shield01 = i < 2 ? 0 : 0.5f, Charge = i * 0.3f }),
    ];
}
