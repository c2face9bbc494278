using System.Globalization;

namespace Game.Core;

/// <summary>The power of fleets, armies and battle sides: the sum over their units.</summary>
public static class HeroPower
{
    /// <summary>The power of no units at all. Clamp before showing a sum or dividing by it.</summary>
    public const float EMPTY_SUM = float.MinValue;

    public static float GetPower(IReadOnlyList<IUnitInstance> units) => Sum(units, unit => unit.Power);

    public static float GetPower(HeroInstanceDeck deck) => GetPower(deck.HeroesAsList);

    public static float GetPower(Player player) => Sum(player.Units, unit => unit.Instance.Power);

    public static float GetPower(UnitInfo unitInfo) => UnitInstanceBase.Create(unitInfo)?.Power ?? 0;

    /// <summary>Counts the army's mobs only; hero ships in it add nothing.</summary>
    public static float GetPower(ArmyInfo? armyInfo) =>
        Sum(armyInfo?.Units ?? [], unit => unit != null && MobData.Exist(unit.Id) ? GetPower(unit) : 0);

    public static float GetAvgRank(IReadOnlyList<HeroInstance> heroes) =>
        heroes.Count == 0 ? 1 : Sum(heroes, hero => hero.RankEx) / heroes.Count;

    /// <summary>A fleet's power as players read it: just what the figures on its ships' cards add up to.</summary>
    public static long GetShown(IEnumerable<IUnitInstance?> ships) => ships.Sum(ship => Figures.Whole(ship?.Power ?? 0));

    public static int GetIntPowerForUI(HeroInstanceDeck deck) => (int)GetShown(deck.HeroesAsList);

    /// <summary>"1200.5 + 980 = 2180.5"; for a single side only its power.</summary>
    public static string GetPowerAsString(IReadOnlyList<Player> players)
    {
        float[] powers = [.. players.Select(player => Math.Max(GetPower(player), 0))];
        string terms = string.Join(" + ", powers.Select(Format));
        return powers.Length > 1 ? $"{terms} = {Format(Sum(powers, power => power))}" : terms;

        static string Format(float power) => power.ToString("0.##", CultureInfo.InvariantCulture);
    }

    /// <summary>Adds in single precision and in order, so that client and server arrive at the very same figure.</summary>
    internal static float Sum<T>(IReadOnlyList<T> items, Func<T, float> getValue)
    {
        float sum = 0;
        for (int i = 0; i < items.Count; i++)
            sum += getValue(items[i]);
        return items.Count == 0 ? EMPTY_SUM : sum;
    }
}
