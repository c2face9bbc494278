/*
 * Holds the wording of ability texts to what a battle shows. EachIsKept matches the text of each
 * active and passive ability against the patterns in s_promises and, for each match, runs the
 * check that belongs to the pattern. SetUp comes before each check: it stages a new battle with
 * the ability's owner in front and starts to record conditions in m_given. The check then casts
 * through Use, and judges by m_given, by health lost or by the state of a ship. Broken promises
 * are collected, so that one run names them all.
 */
using System.Text.RegularExpressions;
using Kind = Game.Data.ConditionType;

namespace Tests;

/// <summary>What the texts of abilities promise in so many words happens in a battle. Read with the game's own tables and texts.</summary>
[Category("Content")]
public sealed class AbilityPromiseTests : BattleTest
{
    /// <summary>Sturdy enough to live through any ability.</summary>
    private const string SPARRING_SHIP = "5998", SPARRING = "5998,5998,5998,5998";

    /// <summary>Its missiles freeze what they hit.</summary>
    private const int FREEZING = 1312;

    /// <summary>Words of the English texts, and what they let a player expect.</summary>
    private static readonly (string Words, Func<AbilityPromiseTests, bool> IsKept)[] s_promises =
    [
        ("silences", stage => stage.Gives(Kind.Silence)),
        ("stuns", stage => stage.Gives(Kind.Stun)),
        ("target freezes", stage => stage.Gives(Kind.DamageDebuff)),
        ("(sets|catches) .*(fire|alight)", stage => stage.Gives(Kind.Ignite)),
        ("[Dd]raws every enemy gun", stage => stage.Gives(Kind.Provocation)),
        ("is invisible|Vanishes", stage => stage.Gives(Kind.Invisibility)),
        ("farthest (enemy|ship)", stage => stage.ReachesTheFarthest()),
        ("wall grows", stage => stage.RaisesResistance()),
        ("frost grows", stage => stage.Gives(Kind.ObjectNY18Shield)),
        ("grows with each", stage => stage.GrowsWithEachHost()),
        ("grows with his rage|grows angrier|harder it (hits|strikes)|takes more than the one before", stage => stage.HitsHarderWhenHurt()),
        ("[Bb]ursts", stage => stage.BurstsWhenItFalls()),
        ("Whoever freezes it", stage => stage.AnswersAFrost()),
        ("adds half of it to", stage => stage.AddsWhatItCatches()),
        ("an echo", stage => stage.RaisesTheFallen()),

        // Nothing does that today. Whoever writes so says here how it is seen.
        ("returns|ignores|reflects", _ => false),
    ];

    /// <summary>
    /// Entries stay after a condition has ended, so a check made seconds later still finds it.
    /// </summary>
    private readonly HashSet<(Unit Caster, Unit Target, Kind Kind)> m_given = [];
    private AbilityBase m_ability = null!;

    private IReadOnlyList<Unit> Enemies => Fight.Defender.Units;

    [Test]
    public void EachIsKept()
    {
        GameContent.Load();
        List<string> broken = [];
        int count = 0;
        foreach ((AbilityBase ability, string text) in Abilities())
        {
            // Patterns match anywhere in a text and heed case, hence "[Bb]ursts". A text with both
            // "silences" and "stuns" is checked twice.
            foreach ((string words, Func<AbilityPromiseTests, bool>? isKept) in s_promises.Where(
                promise => Regex.IsMatch(text, promise.Words)))
            {
                count++;
                // A new battle for each promise, since checks wound and kill ships.
                SetUp(ability);
                if (!isKept(this))
                    broken.Add($"{ability.Type} {ability.Id} doesn't keep \"{words}\": {text}");
            }
        }

        Assert.That(broken, Is.Empty);
        // Without texts nothing could be broken, and the test would pass for no reason. This
        // bounds the total only, not the matches of each pattern.
        Assert.That(count, Is.GreaterThan(s_promises.Length));
    }

    /// <summary>
    /// These abilities have no owner yet; Use exchanges them for the caster's own where it has one.
    /// </summary>
    private static IEnumerable<(AbilityBase Ability, string Text)> Abilities() =>
    [
        .. AbilityStorage.Instance.Items.Select(data => ((AbilityBase)new ActiveAbility(data.Id, null, 0, null), data.Desc)),
        .. PassiveAbilityStorage.Instance.Items.Select(data => ((AbilityBase)new PassiveAbility(data.Id, null, 0, null), data.Desc)),
    ];

    /// <summary>Its own ship stands in front, or any where it has none, among sparring ships on both sides.</summary>
    private void SetUp(AbilityBase ability)
    {
        m_ability = ability;
        m_given.Clear();
        // Heroes come first, so Find prefers a hero to a mob with the same ability.
        List<UnitDataBase> ships = [.. HeroStorage.Instance.Items, .. MobStorage.Instance.Items];

        // Bosses are level 1 to everybody; passives of heroes open later.
        string owner = ships.Find(ship => ship.ActiveAbilities.Concat(ship.PassiveAbilities).Contains(ability.Id)) is { } ship
            ? $"{ship.Id}@{(ship is HeroData ? BattleSetup.DEFAULT_LEVEL : 1)}" : SPARRING_SHIP;
        Stage(BattleSetup.Parse($"{owner},{SPARRING_SHIP},{SPARRING_SHIP},{SPARRING_SHIP}", SPARRING));
        // Must follow Stage, which brings new units. Conditions given to allies are not recorded.
        foreach (Unit unit in Enemies.Append(Own))
            unit.Conditions.Added += (target, caster, kind, _) => m_given.Add((caster, target, kind));
    }

    /// <summary>Lets it happen, with the time that effects take to fly and to begin.</summary>
    private void Use(AbilityBase? ability = null, Unit? caster = null, double seconds = 4)
    {
        caster ??= Own;
        // The caster's own ability wins, as it is the one with a charge. A sparring ship that
        // stands in for a missing owner casts the bare one.
        ability = caster.GetAbility((ability ?? m_ability).IData) ?? ability ?? m_ability;
        if (caster.GetCharge(ability) is { } charge)
            charge.State = charge.Immediate ? AbilityChargeState.Available : AbilityChargeState.Activated;
        // Pushed straight into the round, so nothing waits for the charge to fill; the effects
        // come only as time passes.
        Fight.PushAction(new UseAbility(Fight.Round, caster, ability, ability.Index));
        Pass(seconds);
    }

    private bool Gives(Kind kind)
    {
        Use();
        // A condition counts on whomever it lands, but only if the ability's owner gave it.
        return m_given.Any(given => given.Caster == Own && given.Kind == kind);
    }

    private bool ReachesTheFarthest()
    {
        Use();
        Unit farthest = Enemy(BattlePos.Back);
        // Damage or a condition will do, as some abilities give only one of them.
        return Lost(farthest) > 0 || m_given.Any(given => given.Caster == Own && given.Target == farthest);
    }

    private bool RaisesResistance()
    {
        int before = Own.DamageResist;
        Use();
        // The rise must still stand when Use returns, four seconds after the cast.
        return Own.DamageResist > before;
    }

    private bool GrowsWithEachHost()
    {
        const Kind FEVER = Kind.LynxVirus;
        Use(seconds: 0.5);
        // Read after half a second, as the value to beat while the fever has had little time to
        // spread.
        double alone = Foe.Conditions.Get<VirusCondition>(FEVER)!.Value;
        // Casts again until a second enemy has the fever, ten times at most. If Foe has lost it by
        // then, the comparison with null is false and the promise counts as broken.
        for (int i = 0; i < 10 && Enemies.Count(enemy => enemy.Conditions.Has(FEVER)) < 2; i++)
            Use();
        return Foe.Conditions.Get<VirusCondition>(FEVER)?.Value > alone;
    }

    private bool HitsHarderWhenHurt()
    {
        double whole = Strike();
        // Half the health is gone, but the ship lives to strike again.
        Hit(Own, Own.MaxHealth / 2);

        // What a passive has given before lasts so long.
        Pass(10);
        return Strike() > whole;

        double Strike()
        {
            foreach (int id in Own.Data.PassiveAbilities)
                Use(new PassiveAbility(id, null, 0, null));
            // An active ability is itself the blow. A passive one deals none of its own, so the
            // ship's first automatic ability shows its effect.
            return Cost(Enemies, () => Use(m_ability is ActiveAbility ? null : new AutoAbility(Own.Data.AutoAbilities[0], null, 0, null)));
        }
    }

    private bool BurstsWhenItFalls()
    {
        if (m_ability is ActiveAbility)
            Use();
        long[] before = [.. Enemies.Select(Lost)];
        // Has to be on before the kill, or a passive could not answer the death.
        Fight.Round.SetEnabled(RoundFeatures.AgressorPassive, true);
        Kill(Own, Foe);
        Pass(1);
        // Each enemy must lose more than before, so a burst that misses one fails.
        return Enemies.Zip(before).All(enemy => Lost(enemy.First) > enemy.Second);
    }

    private bool AnswersAFrost()
    {
        Use();
        // The first cast stays outside the measure: only what Foe loses while it casts the
        // freezing ability counts.
        return Cost([Foe], () => Use(new ActiveAbility(FREEZING, null, 0, null), Foe)) > 0;
    }

    private bool AddsWhatItCatches()
    {
        // An active ability shields its whole fleet.
        Unit shielded = m_ability is ActiveAbility ? Ally(BattlePos.Left) : Own;
        var blow = new ActiveAbility(shielded.Data.ActiveAbilities[0], null, 0, null);
        // Measured before the shield is up, to compare the same blow with and without what was
        // caught.
        long plain = Cost(Enemies, () => Use(blow, shielded));
        Use();
        Hit(shielded, shielded.MaxHealth / 10, Foe);
        return Cost(Enemies, () => Use(blow, shielded)) > plain;
    }

    private bool RaisesTheFallen()
    {
        // Somebody must have fallen before the cast, or there is nobody to raise.
        Kill(Ally(BattlePos.Left), Foe);
        Use();
        return Fight.Battlefield.GetAllUnits(BattleSide.Agressor).Any(unit => unit.Instance.IsPhantom && !unit.IsDead);
    }

    /// <summary>
    /// Earlier losses cancel out: 300 before and 340 after give 40.
    /// </summary>
    private static long Cost(IEnumerable<Unit> units, Action happens)
    {
        long before = units.Sum(Lost);
        happens();
        return units.Sum(Lost) - before;
    }
}
