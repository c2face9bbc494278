/*
 * Fires abilities one at a time in a staged battle and reports where their hits differ from the
 * targets the rules would choose. CheckAll gathers the abilities and runs Cast for each, a second
 * time by hand where a player could aim it. Cast opens a FiringRange, fires through TrialCast, and
 * lets Assume record the expected cells as runs appear. Judge then turns hits and expectations
 * into text, and FindFault decides whether a difference matters. Results gather in Lines and
 * Faults over the casts of one instance, and CheckAll prints them at the end.
 */
namespace Game.Scene;

/// <summary>
/// Casts abilities in the real scene and compares what they hit with what the bare rules assume. The balance is measured on those,
/// so an ability that hits otherwise is stronger or weaker than its numbers say.
/// </summary>
public sealed class HitCheck
{
    /// <summary>
    /// Seconds of game time from the cast; an ability still busy after them is reported as never
    /// ending.
    /// </summary>
    private const float LONGEST_CAST = 25;
    /// <summary>
    /// One effect per line: its name, a tab, then the reason. Lines without a tab are skipped, a
    /// missing asset means no notes, and a name listed twice throws when the dictionary is built.
    /// </summary>
    private const string NOTES = "data/hit_notes";

    /// <summary>The effects that may differ, each with its reason.</summary>
    private readonly Dictionary<string, string> m_notes = (Assets.BuiltIn<TextAsset>(NOTES)?.text ?? "")
        .Split('\n').Select(line => line.Split('\t', 2)).Where(words => words.Length == 2)
        .ToDictionary(words => words[0], words => words[1]);

    public List<string> Lines { get; } = [];
    public List<string> Faults { get; } = [];

    /// <summary>
    /// <c>--check-hits [SHIP …]</c>: every ability of every ship, mob and destroyer, or of those whose ids or models are named.
    /// Nobody aims a mob's abilities by hand.
    /// </summary>
    [DevSwitch("check-hits")]
    public static IEnumerator CheckAll(string[] only)
    {
        var check = new HitCheck();
        IEnumerable<UnitDataBase> designs = HeroStorage.Instance.Items.Concat<UnitDataBase>(MobStorage.Instance.Items)
            .Concat(DestroyerStorage.Instance.Items)
            .Where(design => only.Length == 0 || only.Contains($"{design.Id}") || only.Contains(design.Prefab));
        // Shared by all designs, so an ability that several ships carry is cast only from the
        // first. The type is part of the key because active and passive abilities are looked up in
        // separate data and may share an id.
        HashSet<(AbilityType, int)> seen = [];
        foreach (UnitDataBase design in designs)
        {
            // Has to come before the abilities are fetched, or the destroyer would show only what
            // was picked earlier.
            if (design is DestroyerData)
                PickAllAbilities(design);

            // This ship only serves to list the abilities. Cast builds another one on its range to
            // do the firing.
            Unit ship = BattleSetup.Parse($"{design.Id}", $"{design.Id}").Aggressors[0].Units[0];
            ship.FetchAbilities(ignoreLevelRestriction: true);
            List<AbilityBase> abilities = [.. ship.AutoAbilities, .. ship.ActiveAbilities, .. ship.PassiveAbilities];
            foreach (AbilityBase ability in abilities.Where(ability => seen.Add((ability.Type, ability.Id))))
            {
                yield return check.Cast(design.Id, ability, byHand: false);
                if (design is not MobData && ability is ActiveAbility { Data.CursorLockType: not CursorLockType.Predefined })
                    yield return check.Cast(design.Id, ability, byHand: true);
            }
        }

        check.Lines.ForEach(Console.WriteLine);
        check.Faults.ForEach(Console.Error.WriteLine);
        Console.WriteLine($"{check.Lines.Count} casts, {check.Faults.Count} faults");
        // The exit code is 1 as soon as there is one fault, so a calling script can tell.
        App.Quit(check.Faults.Count > 0 ? 1 : 0);
    }

    /// <summary>One cast on a range of its own. It yields nothing but frames.</summary>
    public IEnumerator Cast(int casterId, AbilityBase ability, bool byHand)
    {
        var range = FiringRange.Open(casterId);

        // Some passives fire once by themselves as the battle begins.
        while (!range.IsReady || range.Battle.ActionCount > 0)
            yield return null;

        Ship caster = range.GetShip(BattleSide.Agressor, BattlePos.Front);
        caster.FetchAbilities(ignoreLevelRestriction: true);
        // By hand, the target is the first living cell that automatic aiming would give the
        // cursor's sequence. If there is none, the ability is fired the ordinary way.
        Cell? aimed = byHand
            ? Aim(caster, ability, ((ActiveAbility)ability).Data!.GetActionSequenceForCursor(), null).FirstOrDefault() : null;
        if (aimed == null)
            TrialCast.Fire(caster, ability);
        // Stepped here instead of being yielded as a nested enumerator, which keeps the promise
        // that callers get nothing but frames.
        for (IEnumerator? drag = aimed == null ? null : TrialCast.FireByHand(caster, (ActiveAbility)ability, aimed.Unit!);
            drag?.MoveNext() == true;)
            yield return null;

        // What the rules would have chosen is asked as each run fires, before its own hits change the answer.
        Dictionary<UseActionSequence, List<Cell>> assumed = [];
        double start = Time.now;
        bool IsBusy() => range.Battle.ActionCount > 0 || caster.IsCasting;
        while (IsBusy() && Time.now - start < LONGEST_CAST)
        {
            yield return null;
            // Compared by data, since the ability passed in belongs to a different ship than the
            // caster. The key check keeps the first answer for a run, as a later one would already
            // reflect its hits.
            foreach (UseActionSequence run in range.Runs.Where(run => run.Ability.IData == ability.IData && !assumed.ContainsKey(run)))
                assumed[run] = Assume(run, aimed);
        }

        string label = $"{caster.Name} {ability.Type} {ability.Id}{(byHand ? " by hand" : "")}";
        // Comes before the range closes, because closing it disposes of the battle whose cells are
        // described here.
        Judge(label, assumed, range.Hits, Time.now - start);
        if (IsBusy())
            Faults.Add($"{label}: never ends");
        else if (assumed.Count == 0 && ability.Type != AbilityType.Passive)
            Faults.Add($"{label}: finds nothing to aim at");
        range.Close();
    }

    /// <summary>A destroyer has only the abilities that were picked in its run.</summary>
    private static void PickAllAbilities(UnitDataBase destroyer)
    {
        // This changes the player's working copy. The reset drops the picks of the destroyer
        // checked before.
        DestroyerState run = PlayerData.WorkingCopy!.Destroyer;
        run.ResetAbilities();
        run.ActiveAbilities.AddRange(
            destroyer.ActiveAbilities.Select(id => new AbilityModifiersHandle { AbilityData = AbilityData.Get(id) }));
        run.PassiveAbilities.AddRange(
            destroyer.PassiveAbilities.Select(id => new AbilityModifiersHandle { AbilityData = PassiveAbilityData.Get(id) }));
    }

    /// <summary>
    /// Offers the cells of both sides to the automatic aiming and keeps only the living ones it
    /// returns.
    /// </summary>
    private static List<Cell> Aim(Unit caster, AbilityBase ability, AbilityActionSequence sequence, IReadOnlyList<Cell>? predefined) =>
        AbilityTargets.GetForAutoCursor(caster, sequence, caster.Battlefield!.GetAllCells(), ability, predefined)
            .FindAll(cell => cell.IsLiving);

    private static List<Cell> Assume(UseActionSequence run, Cell? aimed)
    {
        List<Cell> cells =
            [.. ((UseActionSequenceView)run.View).AutoTargets ?? Aim(run.Caster, run.Ability, run.Sequence, run.PredefinedTargets)];
        // A hand-aimed cast replaces a single automatic target on the same side; a choice of
        // several cells stands as it is.
        if (aimed != null && cells is [var one] && one.Side == aimed.Side)
            cells = [aimed];

        // The count is cut to a whole number and is at least 1: 2.7 gives 2, while 0.5 or none
        // gives 1. The cells are repeated that often, so two cells and 2 shots make four expected
        // hits.
        int shots = string.IsNullOrEmpty(run.Sequence.Effect) ? 1 : Math.Max(1, (int)(run.Sequence.GetShotCount(run.Ability) ?? 1));
        return [.. Enumerable.Repeat(cells, shots).SelectMany(shot => shot)];
    }

    /// <summary>
    /// Sorted and counted, so the order of hits does not matter and two results can be compared as
    /// text. Hits on enemy 1, 0 and 1 again become "enemy:0 enemy:1x2".
    /// </summary>
    private static string Describe(IEnumerable<Cell> cells) =>
        string.Join(' ', cells.CountBy(cell => $"{(cell.Side == BattleSide.Agressor ? "own" : "enemy")}:{(int)cell.Position}")
            .Select(pair => pair.Value > 1 ? $"{pair.Key}x{pair.Value}" : pair.Key).Order(StringComparer.Ordinal).DefaultIfEmpty("nobody"));

    private void Judge(string label, Dictionary<UseActionSequence, List<Cell>> assumed, List<HitReport> reports, double seconds)
    {
        string Hit(IEnumerable<UseActionSequence> runs) =>
            Describe(reports.Where(report => runs.Contains(report.Run)).Select(report => report.Cell));
        string Assumed(IEnumerable<UseActionSequence> runs) => Describe(runs.SelectMany(run => assumed[run]));

        Lines.Add($"{label,-44}{seconds,5:0.0} s  hits {Hit(assumed.Keys),-44} assumed {Assumed(assumed.Keys)}");
        // Judged per sequence, so that one sequence's surplus cannot hide what another lacks.
        // Several runs of the same sequence are added together.
        foreach (IGrouping<AbilityActionSequence, UseActionSequence> runs in assumed.Keys.GroupBy(run => run.Sequence))
        {
            if (FindFault(runs.Key, Hit(runs), Assumed(runs)) is { } fault)
                Faults.Add($"{label}: {(runs.Key.Effect is { Length: > 0 } effect ? effect : "a sequence without effect")} {fault}");
        }
    }

    private string? FindFault(AbilityActionSequence sequence, string hit, string assumed)
    {
        SceneObject? template = string.IsNullOrEmpty(sequence.Effect) ? null : DataLoader.LoadAbilityEffect(sequence.Effect);
        // Tested first, so it is reported even when the hits agree.
        if (template && !template.Get<LifeTime>())
            return "has no LifeTime";

        bool isHarmless = template && (template.Get<FxWall>() || template.Get<FxSpawners>() || template.Get<FxShipMove>());
        if (hit == assumed || isHarmless)
            return null;

        // A note does not excuse this case. If the rules expected nobody either, the comparison
        // above has already returned.
        if (hit == Describe([]))
            return "hits nobody";

        // Actions that name their own targets only need to be set off.
        bool cellsMatter = sequence.Actions.Count == 0 || sequence.Actions.Any(action => action.Side == ActionSide.Cursor);
        return cellsMatter && !m_notes.ContainsKey(sequence.Effect) ? $"hits {hit}, but the rules assume {assumed}" : null;
    }
}
