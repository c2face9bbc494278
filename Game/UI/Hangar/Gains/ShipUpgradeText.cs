namespace Game.UI;

/// <summary>
/// What an upgrade has brought a ship. Make it before the change, set <see cref="m_current"/> after it, then <see cref="Push"/>.
/// </summary>
/// <param name="ship">Copied.</param>
public sealed class ShipUpgradeText(HeroInstance ship)
{
    private const float SECONDS_PER_GAIN = 0.4f, LAST_SECONDS = 0.8f;

    private static readonly UnitParam[] s_attacks = [UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack];
    private static readonly UnitParam[] s_params =
    [
        UnitParam.MaxHealth, UnitParam.MaxShield, UnitParam.CritChance, UnitParam.CritDamage, UnitParam.DodgeChance, UnitParam.DamageResist,
        UnitParam.ChargePerRound,
    ];

    private static TaskBase? s_powerUpdateDelegate;

    private readonly HeroInstance m_original = ship.Clone();

    public HeroInstance? m_current { get; set; }

    public void SetCurrent(HeroInstance current) => m_current = current;

    /// <summary>Only what has grown. Every value is cut as cards show it before the two are subtracted.</summary>
    public List<Upgrade> GetUpgrades()
    {
        List<Upgrade> upgrades = [];
        if (m_current is not { } current)
            return upgrades;

        foreach (UnitParam attack in s_attacks)
            Add(attack, GainOf(attack, ShipFigures.ValueOf(m_original, attack) ?? 0, ShipFigures.ValueOf(current, attack) ?? 0));
        foreach (UnitParam param in s_params)
            Add(param, GainOf(param, m_original.GetParam(param), current.GetParam(param)));
        return upgrades;

        void Add(UnitParam param, float gain)
        {
            if (gain > 0)
                upgrades.Add(new Upgrade(param, gain, ForceFloat: false));
        }
    }

    /// <summary>Lets the gains float up, and after them the ship window's power follow. A later push takes that over.</summary>
    public void Push(ShipWindowUpgrades spawner)
    {
        List<Upgrade> upgrades = GetUpgrades();
        spawner.PlayUpgrades(upgrades);
        s_powerUpdateDelegate?.Stop();
        s_powerUpdateDelegate = DelegateTask.Run(FollowPower(upgrades.Count * SECONDS_PER_GAIN + LAST_SECONDS));
    }

    /// <summary>How much the value that a card shows has grown, 0 or less for not at all.</summary>
    internal static float GainOf(UnitParam param, float before, float after) => param switch
    {
        UnitParam.ChargePerRound => Figures.Percent(after - before),
        UnitParam.CritChance or UnitParam.CritDamage or UnitParam.DodgeChance or UnitParam.DamageResist =>
            FactoryFigures.FloorTwoDigits(after) - FactoryFigures.FloorTwoDigits(before),
        _ => ShipFigures.Cut(param, after) - ShipFigures.Cut(param, before),
    };

    private static IEnumerator FollowPower(float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (UICore.IsLoaded && UICore.Instance.WindowIsActive<ShipWindow>())
            UICore.Instance.GetWindow<ShipWindow>().UpdatePower(playEffect: true);
    }

    /// <summary>The growth of one parameter.</summary>
    /// <param name="ForceFloat">Two decimals, whatever the parameter.</param>
    public sealed record Upgrade(UnitParam Param, float Value, bool ForceFloat)
    {
        public string ParamName => TextStorage.GetText($"UnitParam_{Param}");

        public bool IsPercentage =>
            Param is UnitParam.CritChance or UnitParam.CritDamage or UnitParam.DodgeChance or UnitParam.ChargePerRound;

        public bool IsFloat => ForceFloat || Param is UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack
            or UnitParam.CritChance or UnitParam.CritDamage or UnitParam.DodgeChance or UnitParam.DamageResist;

        public string ValueString => IsFloat ? Figures.Exact(Value) : Figures.Grouped((int)Value);

        /// <summary>An officer's bonus is a share of what the ship has, and resistance a share of the damage.</summary>
        private bool HasPercentSign => IsPercentage || ForceFloat || Param == UnitParam.DamageResist;

        /// <summary>A figure of this gain with its sign and unit: +0.16%.</summary>
        public string Sign(string figure) => HasPercentSign ? Figures.Text($"+{figure}%") : "+" + figure;
    }
}
