/*
 * Translates the bracketed names of formulas into a kind, a parameter and the unit to read.
 * Formula calls Of for each name when it splits a text and keeps the results, and
 * FormulaScope.Resolve later chooses the source by Kind. A new name therefore needs an entry in a
 * table here, and a new kind also needs an arm in FormulaScope, or it falls through to the lookup
 * of constants.
 */
namespace Game.Battle;

/// <summary>What a name in square brackets stands for.</summary>
internal enum PlaceholderKind
{
    /// <summary>A constant of the battle mode or a parameter that the ability's modifiers supply.</summary>
    Named,
    Parameter,
    /// <summary>
    /// Only the part of a parameter that comes on top, and 0 in a formula without a target.
    /// </summary>
    Bonus,
    Charge,
    Level,
    Rank,
    ModuleRank,
    RankUpgrade,
    Upgrade,
    PassiveLevel,
    PassiveRank,
    /// <summary>
    /// From here to HitCount the kinds read the state of a battle; for a ship outside one they are
    /// looked up as constants.
    /// </summary>
    UseNumber,
    DeadAllies,
    DeadEnemies,
    DeckHealth,
    DeckHealthAndShield,
    DefaultDeckPower,
    HitCount,
}

/// <summary>One bracketed name of a formula. With "aim_" after the bracket it reads the target instead of the caster.</summary>
internal sealed record Placeholder(string Text, PlaceholderKind Kind, UnitParam Param = default, bool OfTarget = false)
{
    private const string TARGET_MARK = "aim_";

    /// <summary>
    /// Each entry serves two names, such as "[hp]" and "[aim_hp]". The text must begin with the
    /// bracket, because the mark is inserted at index 1.
    /// </summary>
    private static readonly Placeholder[] s_ofEitherUnit =
    [
        new("[atk]", PlaceholderKind.Parameter, UnitParam.ContextAttack),
        new("[hp]", PlaceholderKind.Parameter, UnitParam.Health),
        new("[maxhp]", PlaceholderKind.Parameter, UnitParam.MaxHealth),
        new("[shield]", PlaceholderKind.Parameter, UnitParam.Shield),
        new("[maxshield]", PlaceholderKind.Parameter, UnitParam.MaxShield),
        new("[crit]", PlaceholderKind.Parameter, UnitParam.CritChance),
        new("[crit_dmg]", PlaceholderKind.Parameter, UnitParam.CritDamage),
        new("[dodge]", PlaceholderKind.Parameter, UnitParam.DodgeChance),
        new("[p_atk]", PlaceholderKind.Parameter, UnitParam.PassiveAttack),
        new("[a_atk]", PlaceholderKind.Parameter, UnitParam.ActiveAttack),
        new("[aa_atk]", PlaceholderKind.Parameter, UnitParam.AutoAttack),
        new("[atk^]", PlaceholderKind.Bonus, UnitParam.ContextAttack),
        new("[maxhp^]", PlaceholderKind.Bonus, UnitParam.MaxHealth),
        new("[maxshield^]", PlaceholderKind.Bonus, UnitParam.MaxShield),
        new("[charge]", PlaceholderKind.Charge),
        new("[level]", PlaceholderKind.Level),
        new("[rank]", PlaceholderKind.Rank),
        new("[mrank]", PlaceholderKind.ModuleRank),
        new("[frank]", PlaceholderKind.RankUpgrade),
        new("[fmrank]", PlaceholderKind.Upgrade),
        new("[pa_level]", PlaceholderKind.PassiveLevel),
        new("[pa_rank]", PlaceholderKind.PassiveRank),
    ];

    /// <summary>
    /// These have no form for the target: "[aim_deck_hp]" is unknown and becomes a Named
    /// placeholder.
    /// </summary>
    private static readonly Placeholder[] s_ofCaster =
    [
        new("[use_n]", PlaceholderKind.UseNumber),
        new("[dead_ally]", PlaceholderKind.DeadAllies),
        new("[dead_enemy]", PlaceholderKind.DeadEnemies),
        new("[deck_hp]", PlaceholderKind.DeckHealth),
        new("[deck_hp_and_shield]", PlaceholderKind.DeckHealthAndShield),
        new("[default_deck_power]", PlaceholderKind.DefaultDeckPower),
        new("[hit_count]", PlaceholderKind.HitCount),
    ];

    /// <summary>
    /// Must stay below both tables, as static fields are initialised in textual order and the
    /// tables would still be null. A name entered twice makes ToDictionary throw, and the type then
    /// fails to initialise.
    /// </summary>
    private static readonly Dictionary<string, Placeholder> s_known = s_ofEitherUnit
        .Select(own => own with { Text = own.Text.Insert(1, TARGET_MARK), OfTarget = true })
        .Concat([.. s_ofEitherUnit, .. s_ofCaster])
        .ToDictionary(placeholder => placeholder.Text);

    /// <summary>The names of one kind, in the form that reads the caster.</summary>
    public static IEnumerable<string> GetCasterNames(PlaceholderKind kind) =>
        s_ofEitherUnit.Where(placeholder => placeholder.Kind == kind).Select(placeholder => placeholder.Text);

    /// <summary>
    /// The match is exact, including case, so "[ATK]" becomes Named. An unknown name is no error
    /// here; its value is sought when the formula is evaluated.
    /// </summary>
    public static Placeholder Of(string text) => s_known.GetValueOrDefault(text) ?? new Placeholder(text, PlaceholderKind.Named);
}
