/*
 * Photographs effects in a staged battle and saves the pictures as three contact sheets: abilities
 * being fired, effects played on a ship, and conditions. Make reads the arguments and runs Fill,
 * which takes these groups in that order and opens a new FiringRange for each entry. OnFreshRange
 * waits until the battle runs, hands it to Fire, Touch or Give, then waits again and closes it.
 * Those three announce the next entry to their sheet before exposing it, and the sheets are saved
 * only after the last range has closed.
 */
namespace Game.Scene;

/// <summary>Pictures of every effect as a battle shows it, to see at once which is too weak, too bright or too like another.</summary>
public sealed class EffectSheet(string folder, string[] words)
{
    /// <summary>
    /// In seconds of game time. For a weapon, IN_FLIGHT and LATER both count from the moment its
    /// first run is seen and AFTER_HIT from the first hit. LONGEST_WAIT counts from the cast, so
    /// waiting for the run and for the hit share the same 2.5 seconds.
    /// </summary>
    private const float IN_FLIGHT = 0.09f, LATER = 0.4f, AFTER_HIT = 0.1f, LONGEST_WAIT = 2.5f, SETTLED = 1.2f;

    private readonly ContactSheet m_shots = new(Path.Combine(folder, "weapons"), 840, 480);
    private readonly ContactSheet m_touches = new(Path.Combine(folder, "touches"), 420, 320);
    private readonly ContactSheet m_conditions = new(Path.Combine(folder, "conditions"), 360, 320);

    /// <summary>
    /// <c>--effect-sheet FOLDER [WORD …]</c>: all effects and kinds of condition, or those with one of the words in their name.
    /// </summary>
    [DevSwitch("effect-sheet")]
    public static IEnumerator Make(string[] arguments)
    {
        if (arguments is not [var folder, .. var words])
            throw new ScriptException("--effect-sheet FOLDER [WORD …]");

        Rendering.onlyWhenRead = true;
        yield return new EffectSheet(folder, words).Fill();
        App.Quit();
    }

    private static Vector2 OnScreen(Unit ship) => Camera.main!.WorldToScreen(ship.GetWorldPosition());

    private static IEnumerator OnFreshRange(Func<FiringRange, IEnumerator> show)
    {
        // Only what a ship of the snow weakens freezes over.
        var range = FiringRange.Open(HeroStorage.Instance.Items.First(hero => hero.TagsEnum.Has(UnitTags.Type.Snow)).Id);
        yield return Wait.While(() => !range.IsReady);
        yield return show(range);

        // Floating texts would outlive the range and stand in the next picture.
        yield return Wait.Seconds(LONGEST_WAIT);
        range.Close();
    }

    private static IEnumerator Expose(ContactSheet sheet, float after)
    {
        yield return Wait.Seconds(after);
        sheet.Expose();
    }

    /// <summary>What actions leave on their targets, the charges, and whatever else plays once on a ship.</summary>
    private static IEnumerable<SceneObject> FindTouches(IEnumerable<SceneObject> weapons) => Assets.Paths(AssetKind.Template)
        .Where(path => IsOfAbility(path) ? !path.Contains("/sample_") : path.StartsWith("effects/", StringComparison.Ordinal))
        .Select(Assets.Find<SceneObject>).OfType<SceneObject>().Except(weapons)
        .Where(template => template.Get<LifeTime>() || template.Get<FxAbilityCharge>());

    /// <summary>
    /// Ability effects outside this choice may still turn up in FindTouches.
    /// </summary>
    private static IEnumerable<SceneObject> FindWeapons() => Assets.Paths(AssetKind.Template).Where(IsOfAbility)
        .Select(Assets.Find<SceneObject>).OfType<SceneObject>()
        .Where(template => template.name.StartsWith("kit_", StringComparison.Ordinal) || EffectGallery.FindUse(template.name) != null);

    private static bool IsOfAbility(string path) => path.Contains(DataLoader.AbilityEffectsPath, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Without words everything is wanted; otherwise one word found anywhere in the name is enough,
    /// whatever its case.
    /// </summary>
    private bool IsWanted(string name) => words.Length == 0 || words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    private IEnumerator Fill()
    {
        // FindTouches subtracts this list, so a weapon that has a LifeTime is not pictured a
        // second time as a touch.
        List<SceneObject> weapons = [.. FindWeapons()];
        foreach (SceneObject template in weapons.Where(template => IsWanted(template.name)))
            yield return OnFreshRange(range => Fire(range, template));
        foreach (SceneObject template in FindTouches(weapons).Where(template => IsWanted(template.name)).ToList())
            yield return OnFreshRange(range => Touch(range.GetShip(BattleSide.Defender, BattlePos.Front), template));
        foreach (ConditionSample sample in ConditionSamples.All.Where(sample => IsWanted($"{sample.Kind}")))
            yield return OnFreshRange(range => Give(range.GetShip(BattleSide.Defender, BattlePos.Front), sample.Kind));

        Array.ForEach([m_shots, m_touches, m_conditions], sheet => sheet.Save());
    }

    private IEnumerator Fire(FiringRange range, SceneObject template)
    {
        Ship caster = range.GetShip(BattleSide.Agressor, BattlePos.Front);
        m_shots.Next(template.name, (OnScreen(caster) + OnScreen(range.GetShip(BattleSide.Defender, BattlePos.Front))) / 2);
        // Set before the cast, so that the shot meets the target in this state.
        range.GetShip(BattleSide.Defender, BattlePos.Front).SetShield01(template.name.StartsWith("kit_", StringComparison.Ordinal) ? 1 : 0);
        // A TrialAbility is of type Auto, so this pushes it straight into the battle's actions
        // instead of going through the player.
        TrialCast.Fire(caster, new TrialAbility(EffectGallery.FindSequence(template)));

        double giveUpAt = Time.now + LONGEST_WAIT;
        yield return Wait.While(() => range.Runs.Count == 0 && Time.now < giveUpAt);
        // Taken before the first exposure, so LATER includes IN_FLIGHT. A gun's shot that hits 0.7
        // s after its run is pictured at about 0.09, 0.4 and 0.8 s; one that hits after 0.2 s only
        // at 0.09 and 0.3 s.
        double laterAt = Time.now + LATER;
        yield return Expose(m_shots, IN_FLIGHT);
        yield return Wait.While(() => range.Hits.Count == 0 && Time.now < laterAt);
        if (range.Hits.Count == 0)
            m_shots.Expose();
        // This also ends without a hit: once giveUpAt has passed, the last picture is taken all
        // the same.
        yield return Wait.While(() => range.Hits.Count == 0 && Time.now < giveUpAt);

        // An aura hits at once and unfolds afterwards.
        yield return Expose(m_shots, template.components.Any(part => part is ColliderOwner or FxGun) ? AFTER_HIT : IN_FLIGHT + AFTER_HIT);
    }

    private IEnumerator Touch(Ship ship, SceneObject template)
    {
        m_touches.Next(template.name, OnScreen(ship));
        ShipView view = ship.Body!;
        Fx.Spawn(template, template.Get<FxAbilityCharge>() ? view.ChargePoint!.position : view.WorldPosition, view.transform.rotation);
        yield return Expose(m_touches, 0.4f);
    }

    private IEnumerator Give(Ship ship, ConditionType kind)
    {
        m_conditions.Next($"{kind}", OnScreen(ship));
        // The condition lasts 2.4 s, twice the wait before the picture, so it has not run out when
        // the sheet is exposed.
        HitCommands.Give(kind, ship, 2 * SETTLED);
        yield return Expose(m_conditions, SETTLED);
    }
}
