namespace Game.Modes;

/// <summary>How many rounds a raid asks for.</summary>
public enum RaidType { SingleRaid = 1, MultiRaid = 10 }

/// <summary>What a raid of a mission or a challenge costs: a ticket and the battle's stamina for each round.</summary>
public readonly record struct RaidPrice(int Rounds, int StaminaPerRound)
{
    public int Stamina => Saturating.Multiply(Rounds, StaminaPerRound);

    public List<SecureItemPack> Packs =>
        [new(CurrencyStorage.GetResourceId(CurrencyType.Stamina), Stamina),
            new(CurrencyStorage.GetResourceId(CurrencyType.RaidTicket), Rounds)];

    private static Inventory Inventory => PlayerData.Current.Inventory;

    /// <summary>The stars that a raid asks of the battle it repeats.</summary>
    public static int GetRequiredStars(bool maxStars) => maxStars ? MissionStats.s_maxStars : MissionStats.s_minStars;

    public bool CanPay(bool checkStamina, bool checkTickets) =>
        (!checkStamina || Inventory.GetResource(CurrencyType.Stamina) >= Stamina) &&
        (!checkTickets || Inventory.GetResource(CurrencyType.RaidTicket) >= Rounds);

    public void Charge()
    {
        Inventory.ReduceResource(CurrencyType.Stamina, Stamina);
        Inventory.ReduceResource(CurrencyType.RaidTicket, Rounds);
    }
}
