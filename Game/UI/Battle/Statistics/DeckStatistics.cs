namespace Game.UI;

/// <summary>The best figures of one fleet, which the bars of its ships are measured against.</summary>
public sealed class DeckStatistics(Player side)
{
    public long MaxDamage { get; } = Best(side, unit => unit.Stats.TotalDamage);
    public long MaxHeal { get; } = Best(side, HealOf);
    public long MaxDamageReceived { get; } = Best(side, unit => unit.Stats.RawDamageReceived);

    /// <summary>Damage that a ship kept from arriving counts as healed.</summary>
    public static long HealOf(Unit unit) => unit.Stats.TotalDamageRecovered + (long)Math.Round(unit.Stats.DamageAbsorbed);

    private static long Best(Player side, Func<Unit, long> figure) => side.Units.Select(figure).DefaultIfEmpty().Max();
}
