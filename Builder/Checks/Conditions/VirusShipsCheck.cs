/*
 * Looks up each listed ship and tests its passives and the actions of its first active ability;
 * ships that the tables lack are skipped.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Builder;

/// <summary>
/// A virus ship has a passive, without which nothing spreads, and its first active carries the numbers that viruses read.
/// </summary>
public sealed class VirusShipsCheck : IContentCheck
{
    /// <summary>
    /// An empty list of keys skips the test for numbers, as for the Stiletto, which is tested for
    /// an Ignite instead.
    /// </summary>
    private static readonly (int Id, Key[] Keys)[] s_ships =
    [
        (Virus.KRIS_ID, [Key.KrisDamageDebuff, Key.KrisDamageDebuffIncrease]),
        (Virus.ZHEN_ID, [Key.ZhenDamageResistDebuff]),
        (Virus.LYNX_ID, [Key.DamagePerTarget]),
        (Virus.PLAGUE_ID, [Key.DamagePerTarget]),
        (Virus.CUTTER_ID, [Key.DamagePerTarget]),
        (Virus.STILETTO_ID, []),
    ];

    public void Run(ContentBuild build)
    {
        foreach ((int id, Key[] keys) in s_ships)
        {
            if (HeroData.Get(id) is not { } ship)
                continue;

            // Without a first active ability the list is empty, so the tests below report it as
            // lacking its keys or its Ignite.
            List<AbilityAction> actions = AbilityData.Get(ship.ActiveAbilities.FirstOrDefault())?.AllActions().ToList() ?? [];
            if (ship.PassiveAbilities.Count == 0)
                build.Error(ship, "a virus ship needs a passive ability, or its virus neither spreads nor grows");
            // One action must carry all keys: two actions with one of the Kris keys each would
            // fail.
            if (keys.Length > 0 && !actions.Exists(action => keys.All(action.StringParams.HasParam)))
                build.Error(ship, $"an action of its first active ability must carry {string.Join(" and ", keys)}");
            if (id == Virus.STILETTO_ID && !actions.Exists(action => action.AddedKind() == ConditionType.Ignite))
                build.Error(ship, "its first active ability must add an Ignite, from which viruses take theirs");
        }
    }
}
