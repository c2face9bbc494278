/*
 * Builds the attacking side that a mode passes to Enter. Each Create method makes a side without
 * ships, carrying its mode's buff or null, and AddDeckToPlayer then fills it from a deck of the
 * current player. Where that deck is missing the side stays without ships, and Enter refuses a
 * battle in which no attacking team has any.
 */
namespace Game.Battle;

// The player's side of a battle, made from a deck.
public static partial class BattleCore
{
    /// <summary>Supplies the buff of an event-boss battle.</summary>
    public interface IAggressorBuffSource
    {
        PlayerBuff? GetValue();
    }

    /// <summary>A deck without ships is first filled with the strongest ones, and stays so.</summary>
    public static Player CreateAgressor(HeroDeckType deckType, IAggressorBuffSource? buffSource = null)
    {
        Player side = CreateSide(GetBuff(deckType, buffSource));
        HeroCollection ships = PlayerData.Current.HeroCollection;
        if (ships.GetDeck(deckType) is not { } deck)
            return side;

        if (deck.IsEmpty())
        {
            foreach ((int slot, int id) in ships.GetDefaultDeckIds().Index())
                deck.SetAtSlot(id, slot);
        }

        // Must come before AddDeckToPlayer, which leaves a side with ships alone. The other way
        // round, the tutorial's units would join the player's own deck.
        if (deckType == HeroDeckType.Campaign)
            AddTutorialArmy(side);
        AddDeckToPlayer(side, deck);
        return side;
    }

    public static Player CreateChallengeAgressor(int challengeId)
    {
        Player side = CreateSide(null);
        AddDeckToPlayer(side, PlayerData.Current.HeroCollection.GetChallengeDeck(challengeId));
        return side;
    }

    public static Player CreateMineAgressor(MineState mine)
    {
        var buff = new PlayerBuff();
        // GetValue gives a factor, while Percent holds only what goes beyond 100: 1.15 becomes
        // 115, then 15. Rounding comes first because the cast alone would cut 114.99 down to 114.
        if (mine is { ArmyBuff: > 0, MineData: { } data })
            buff.Percent = (int)MathF.Round(data.ArmyBuff.GetValue(mine.ArmyBuff) * 100) - 100;

        Player side = CreateSide(buff);
        AddDeckToPlayer(side, PlayerData.Current.HeroCollection.CampaignDeck);
        return side;
    }

    /// <summary>Does nothing for a side that has ships already: an army lent by the tutorial fights alone.</summary>
    public static void AddDeckToPlayer(Player player, HeroDeck? deck)
    {
        if (deck == null || HasUnits(player))
            return;

        for (int slot = 0; slot < deck.Size; slot++)
        {
            // The slot number is also the battle position, so an empty slot or an id the
            // collection lacks leaves a gap and moves no other ship.
            if (!deck.IsEmpty(slot) && PlayerData.Current.HeroCollection.TryGet(deck[slot]) is { } ship)
                player.AddUnit(ship, (BattlePos)slot);
        }
    }

    private static Player CreateSide(PlayerBuff? buff) => new(PlayerData.Current.Name, BattleSide.Agressor, buff);

    private static PlayerBuff? GetBuff(HeroDeckType deckType, IAggressorBuffSource? buffSource) => deckType switch
    {
        HeroDeckType.ImmortalEventBoss => (buffSource ?? throw new ArgumentException("IAggressorBuffSource required!")).GetValue(),
        HeroDeckType.Titan => GetTitanBuff(),
        HeroDeckType.Arena => PlayerData.Current.ArenaState.ArenaBuff,
        _ => null,
    };

    private static PlayerBuff? GetTitanBuff()
    {
        List<TitanBuff> buffs = GeneralData.Current.Titan.Buffs;
        // Levels count from 1 and the list from 0: with three buffs, level 2 takes buffs[1], and
        // level 5 is cut to 3 and takes buffs[2]. An empty list cuts every level to 0, which means
        // no buff.
        int level = Math.Clamp(PlayerData.Current.TitanState.BuffLevel, 0, buffs.Count);
        return level == 0 ? null : new PlayerBuff { Percent = buffs[level - 1].Bonus };
    }

    private static void AddTutorialArmy(Player side)
    {
        TutorialLogic tutorial = PlayerData.Current.Tutorial;
        ArmyInfo? army = tutorial.IsStarted(TutorialType.FirstMission) ? TutorialStorage.Instance.FirstMissionArmy
            : tutorial.IsStarted(TutorialType.SecondMission) ? TutorialStorage.Instance.SecondMissionArmy
            : null;
        // Units without mob data are skipped but still counted, so those after them keep their
        // places.
        foreach ((int place, UnitInfo unit) in (army?.Units ?? []).Index())
        {
            if (MobData.Exist(unit.Id))
                side.AddUnit(MobInstance.Create(unit), (BattlePos)place);
        }
    }
}
