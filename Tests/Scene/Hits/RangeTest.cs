/*
 * Runs effects on a firing range by stepping the application by hand. Open builds a range and
 * waits until it is ready; Begin fires a sequence and waits for its effect; Cast also waits for
 * the end and answers the contacts. Range, Own, Enemy and the casts need Open first. Changes to
 * shared content go on an undo stack through Change, Plant or AtEnd, and the teardown unwinds it
 * before it fails the test for errors counted by the battle.
 */
namespace Tests;

/// <summary>Base of tests that fire the kit's effects at real ships in the real scene.</summary>
public abstract class RangeTest : EngineTest
{
    /// <summary>Frigates, which never drift.</summary>
    protected const string FLEET = "Windlass,Windlass,Windlass,Windlass";

    protected const BattlePos FRONT = BattlePos.Front, LEFT = BattlePos.Left, RIGHT = BattlePos.Right, BACK = BattlePos.Back;

    /// <summary>
    /// A stack, so that the latest change is undone first: a field taken from 1 to 2 and then to 3
    /// goes back to 2, then to 1.
    /// </summary>
    private readonly Stack<Action> m_undo = [];

    /// <summary>
    /// Null until a test calls Open and again after the teardown, which therefore copes with a test
    /// that never opened a range.
    /// </summary>
    private FiringRange? m_range;

    protected FiringRange Range => m_range!;

    /// <summary>What was hit since the last cast began: the enemies by position, "wall", and "own" before friends.</summary>
    protected string Hit => string.Join(' ', Range.Hits.Select(hit =>
        hit.Cell.Battlefield == null ? "wall" : $"{(hit.Cell.Side == hit.Run.Caster.Side ? "own" : "")}{hit.Cell.Position}"));

    [SetUp]
    public void LoadContent()
    {
        InitKzLog.UserLogsEnabled = false;
        // Collects error texts, so that the teardown can show them when the battle has counted
        // failures.
        KzLog.Set(KzLog.Type.Error, text => Logged.Add((LogKind.Error, $"{text}")));
        GameContent.Load();
    }

    [TearDown]
    public void CloseRange()
    {
        // Read before the range is closed and dropped.
        int failures = m_range?.Battle.FailureCount ?? 0;
        m_range.Alive()?.Close();
        m_range = null;
        while (m_undo.TryPop(out Action? undo))
            undo();
        // Comes last because a failed assertion throws, which would leave the undo stack unwound
        // only in part or not at all.
        Assert.That(failures, Is.Zero, () => string.Join('\n', TakeLogged(LogKind.Error)));
    }

    protected static AbilityActionSequence Shot(string effect, SequenceHitType hitType = SequenceHitType.HitFirst, ActionTarget target =
        ActionTarget.Default) =>
        TrialAbility.Sequence(effect, hitType, target: target);

    protected static AbilityActionSequence OverSide(string effect) =>
        TrialAbility.Sequence(effect, SequenceHitType.HitAll, target: ActionTarget.AllCells, start: AbilityEffectPos.Target);

    protected static SceneObject Template(string effect) => DataLoader.LoadAbilityEffect(effect)!;

    protected static void Damage(Unit unit, double damage, bool crit = false, UnitActionCause cause = UnitActionCause.ActiveAbility) =>
        unit.Damage(new DamageIn(null, unit, cause, AbilityType.Active, 0) { Damage = damage, Crit = crit });

    protected static void Kill(Unit unit) => Damage(unit, 1e12);

    protected static void Give(ConditionType kind, Unit unit, float seconds = 60, Unit? caster = null) =>
        HitCommands.Give(kind, unit, seconds, caster);

    protected static List<T> InScene<T>()
    {
        List<T> found = [];
        SceneObject.FindAll(found);
        return found;
    }

    /// <summary>
    /// Checks before the first step, so a condition that already holds costs no frame. The limit is
    /// 30 seconds of stepped time, not of the clock: with frames of half a second it fails after 61
    /// steps. The compiler fills in the condition's source text for the message.
    /// </summary>
    protected static void Await(Func<bool> condition, float frame = FRAME,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (int frames = 0; !condition(); frames++)
        {
            if (frames * frame > 30)
                Assert.Fail($"Never happened: {what}");
            App.Step(frame);
        }
    }

    /// <summary>Changes fields of the loaded content, which other tests share, until this test ends.</summary>
    protected T Change<T>(T record, object fields) where T : class
    {
        // The properties of the anonymous object name the fields to change; each old value is
        // saved before Fill overwrites it.
        foreach (Field field in fields.GetType().GetProperties().Select(property => Fields.FindAny(record.GetType(), property.Name)!))
        {
            object? old = field.Get(record);
            m_undo.Push(() => field.Set(record, old));
        }

        return Records.Fill(record, fields);
    }

    /// <summary>A template that the test may rebuild: the next one loads it afresh.</summary>
    protected SceneObject Plant(string effect)
    {
        // Unloads the loaded objects too, so a rebuilt template does not reach later tests.
        AtEnd(() => BundleManager.Instance.Unload(BundleType.AbilityEffects, unloadAllLoadedObjects: true));
        return Template(effect);
    }

    protected void AtEnd(Action undo) => m_undo.Push(undo);

    protected void Open(string own = FLEET, string enemies = FLEET)
    {
        m_range.Alive()?.Close();
        // Seeded before the range is built, so each one starts from the same random sequence.
        SeededRandom.SeedAll(1);
        m_range = FiringRange.Open(BattleSetup.Parse(own, enemies));
        Await(() => Range.IsReady);
    }

    protected Ship Own(BattlePos position = FRONT) => Range.GetShip(BattleSide.Agressor, position);

    protected Ship Enemy(BattlePos position = FRONT) => Range.GetShip(BattleSide.Defender, position);

    /// <summary>Steps until the effect is made.</summary>
    protected UseActionSequenceView Begin(AbilityActionSequence sequence, Unit? caster = null)
    {
        // Emptied before firing, so the first run to appear belongs to this cast and its view can
        // be returned.
        Range.Hits.Clear();
        Range.Runs.Clear();
        TrialCast.Fire(caster ?? Own(), new TrialAbility(sequence));
        Await(() => Range.Runs.Count > 0);
        return (UseActionSequenceView)Range.Runs[0].View;
    }

    /// <summary>Fires, waits until the effect is gone, and answers <see cref="Hit"/>.</summary>
    protected string Cast(AbilityActionSequence sequence, Unit? caster = null)
    {
        UseActionSequenceView view = Begin(sequence, caster);
        Await(() => !view.WaitCursorTargets);
        return Hit;
    }

    protected FxWall RaiseEnemyWall()
    {
        Begin(Shot("kit_wall").With(AbilityActionSequence.Param.Type.LifeTime, "20"), Enemy());
        // Single throws unless exactly one wall stands, so raise no second one while the first
        // lasts.
        return InScene<FxWall>().Single();
    }

    protected void LetDodge(Unit unit)
    {
        // Dodging is switched on for the whole round as well as given to the unit as a buff.
        Range.Battle.Round.SetEnabled(RoundFeatures.Dodge, true);
        unit.Conditions.Add(new DodgeBuff(100, 60, AbilityType.Active, 0), unit, UnitActionCause.ActiveAbility);
    }
}
