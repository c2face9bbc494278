namespace Game.Data;

/// <summary>The damage of fleets made up as the four slots say, added up or as the best of a single battle.</summary>
public sealed partial class ToDamageUsingHeroInArmyCondition : BaseCondition
{
    private const int NO_SLOT = -1;
    private const int FREE_SLOT = 0;

    /// <summary>The best battles of all such conditions.</summary>
    public static MaxDamageConditionStorage MaxDamageStorage => PlayerData.Current.Quests.MaxDamageStorage;

    [Member(1), Key("hero_id")] public int HeroId { get; set; }
    [Member(2), Key("army_size")] public int ArmySize { get; set; }

    /// <summary>Counts how far a battle beats the best one before it.</summary>
    [Member(3), Key("max_damage_toggle")] public bool CountMaxDamageOnly { get; set; }

    /// <summary>The ship that has to be there; 0 for any, -1 for one ship less. So for all four.</summary>
    [Member(4), Key("first_hero_slot_id")] public int FirstHeroSlot { get; set; }

    [Member(5), Key("second_hero_slot_id")] public int SecondHeroSlot { get; set; }
    [Member(6), Key("third_hero_slot_id")] public int ThirdHeroSlot { get; set; }
    [Member(7), Key("fourth_hero_slot_id")] public int FourthHeroSlot { get; set; }

    /// <summary>Design ids that have to be among the opponents.</summary>
    [Member(8), Key("damage_to_specific_targets")] public string? DamageToSpecificTargets { get; set; }

    public override string DefaultIcon => @"questicones\quest_clanboss";

    /// <summary>The most ships that the fleet may have.</summary>
    public int ArmySizeRestriction => ShipSlots.Count(slot => slot != NO_SLOT);

    /// <summary>The best battle so far. The player's record keeps it under the condition's name until the quest restarts.</summary>
    private long MaxDamageValue
    {
        get => UniqueId == null ? 0 : MaxDamageStorage.GetValue(UniqueId);
        set
        {
            if (UniqueId != null)
                MaxDamageStorage.WriteValue(UniqueId, value);
        }
    }

    private int[] ShipSlots => [FirstHeroSlot, SecondHeroSlot, ThirdHeroSlot, FourthHeroSlot];

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not KillUnitsEvent battle || !QuestConditionUtilities.HasDesiredOpponents(battle.OpponentTeam, DamageToSpecificTargets))
            return 0;

        long damage = battle.PlayerDecks.Select(deck => deck.Units).Where(IsFleetDesired)
            .Sum(QuestConditionUtilities.CountPlayerDamageDealtInBattle);
        if (CountMaxDamageOnly)
            SetMaxDamage(damage, out damage);
        return damage;
    }

    /// <summary>Keeps the damage if it is the best so far.</summary>
    /// <param name="difference">By how much it is better; otherwise 0.</param>
    public void SetMaxDamage(long currentDamage, out long difference)
    {
        difference = Math.Max(currentDamage - MaxDamageValue, 0);
        if (difference > 0)
            MaxDamageValue = currentDamage;
    }

    public bool AllDesiredShipsSettedUp(IReadOnlyList<Unit> units) =>
        ShipSlots.Where(slot => slot is not (NO_SLOT or FREE_SLOT)).All(slot => units.Any(unit => unit.Data.Id == slot));

    private bool IsFleetDesired(IReadOnlyList<Unit> units) => units.Count <= ArmySizeRestriction && AllDesiredShipsSettedUp(units);
}
