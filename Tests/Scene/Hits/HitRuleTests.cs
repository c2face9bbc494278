/*
 * Fires the kit's effects at ships and compares the recorded contacts with what each hit rule
 * should give. Fire applies one twist to the range that is open, then casts through the base
 * class, whose Hit turns the contacts into words. A range must therefore be opened first, and the
 * table test opens a fresh one for each row so that a wall, dodge or invisibility does not carry
 * over. Tests that must act or look while a shot is under way call Begin themselves and await the
 * end.
 */
using static Game.Data.SequenceHitType;

namespace Tests;

/// <summary>Which contacts count. The caster stands at the front; the enemy's front and back ship share its lane.</summary>
public sealed class HitRuleTests : RangeTest
{
    /// <summary>
    /// The one change a row makes to a plain shot from the own front ship at the enemy front cell.
    /// AimedAtBack and ForAllies alter the shot itself; Dodges, Invisible and Wall alter the enemy
    /// side before it is fired.
    /// </summary>
    public enum Twist { None, Dodges, Invisible, Wall, ForAllies, AimedAtBack }

    /// <summary>
    /// Hit is the exact text expected, with words in the order the contacts were recorded: "wall
    /// wall Front Back" is two contacts with the wall, then both ships. An empty text means no
    /// contact. Aimed at the back ship, kit_bullet gives "Front" under HitFirst, as the front ship
    /// stands in the way, but "Back" under HitTarget.
    /// </summary>
    private static readonly (string Effect, SequenceHitType HitType, Twist Twist, string Hit)[] s_table =
    [
        ("kit_bullet", NoHit, Twist.None, ""),
        ("kit_bullet", HitFirst, Twist.None, "Front"),
        ("kit_bullet", HitAll, Twist.None, "Front Back"),
        ("kit_bullet", HitFirst, Twist.AimedAtBack, "Front"),
        ("kit_bullet", HitTarget, Twist.AimedAtBack, "Back"),
        ("kit_bullet", HitFirst, Twist.Dodges, "Back"),
        ("kit_bullet", HitFirst, Twist.Invisible, "Back"),
        ("kit_bullet", HitTarget, Twist.Wall, "wall"),
        ("kit_bullet", HitAll, Twist.Wall, "wall"),
        ("kit_bullet", HitAll, Twist.ForAllies, "ownFront"),
        ("kit_missile", HitFirst, Twist.None, "Front"),
        ("kit_missile", NoHit, Twist.None, "Front"),
        ("kit_missile", HitFirst, Twist.Invisible, "Front"),
        ("kit_missile", HitFirst, Twist.Dodges, "Front"),
        ("kit_missile", HitFirst, Twist.Wall, "wall"),
        ("kit_laser", NoHit, Twist.None, ""),
        ("kit_laser", HitTarget, Twist.AimedAtBack, "Front"),
        ("kit_laser", HitFirst, Twist.Dodges, "Front"),
        ("kit_laser", HitFirst, Twist.Invisible, "Front"),
        ("kit_laser", HitFirst, Twist.Wall, "wall"),
        ("kit_death_ray", NoHit, Twist.None, ""),
        ("kit_death_ray", HitAll, Twist.Dodges, "Front Back"),
        ("kit_death_ray", HitTarget, Twist.AimedAtBack, "Back"),
        ("kit_death_ray", HitAll, Twist.Wall, "wall wall Front Back"),
        ("kit_lightning", NoHit, Twist.None, ""),
        ("kit_lightning", HitFirst, Twist.AimedAtBack, "Back"),
        ("kit_lightning", HitFirst, Twist.Wall, "Front"),
        ("kit_stealing", HitFirst, Twist.None, "Front ownFront"),
        ("kit_stealing", NoHit, Twist.None, ""),
        ("kit_stealing", HitFirst, Twist.Wall, "wall"),
        ("kit_guns", HitTarget, Twist.None, "Front Front Front"),
        ("kit_guns", HitTarget, Twist.Dodges, ""),
        ("kit_guns", HitTarget, Twist.Wall, ""),
        ("kit_aura", NoHit, Twist.Wall, "Front"),
        ("no_such_effect", HitFirst, Twist.None, "Front"),
    ];

    /// <summary>
    /// The multiple scope lets the loop go on after a failed row, so one run reports each wrong row
    /// by its effect, rule and twist.
    /// </summary>
    [Test]
    public void EachWeaponHitsWhatItsRuleSays()
    {
        using IDisposable all = Assert.EnterMultipleScope();
        foreach ((string effect, SequenceHitType hitType, Twist twist, string hit) in s_table)
        {
            // The empty places between the commas leave out the left and right ships, so only the
            // front and back ones can appear in a row.
            Open("Windlass,,,Windlass", "Windlass,,,Windlass");
            Assert.That(Fire(effect, hitType, twist), Is.EqualTo(hit), $"{effect}, {hitType}, {twist}");
        }
    }

    [TestCase(Twist.Dodges)]
    [TestCase(Twist.Invisible)]
    public void NobodyEscapesAStream(Twist twist)
    {
        Open();
        // Splitting an empty Hit gives one empty word, so a stream that touches nobody fails the
        // length check.
        Assert.That(Fire("kit_stream", HitFirst, twist).Split(' '), Has.Length.GreaterThan(10).And.All.EqualTo("Front"));
    }

    [Test]
    public void ABallOfLightningSparesTheInvisible()
    {
        Open(enemies: "Windlass");
        // With a single enemy the three contacts must all be on the same ship. The range is reused
        // below, which works because each cast clears the contacts of the last.
        Assert.That(Fire("kit_ball", HitFirst, Twist.None), Is.EqualTo("Front Front Front"));
        Assert.That(Fire("kit_ball", HitFirst, Twist.Invisible), Is.Empty);
    }

    [TestCase("kit_guns", HitAll)]
    [TestCase("kit_salvo", HitTarget)]
    public void AVolleyHitsAlikeAtEveryFrameRateAndAtDoubleSpeed(string effect, SequenceHitType hitType)
    {
        // Sorts the contacts by position because their order may differ between frame rates. The
        // sort is stable, so contacts on one cell stay in the order they were recorded and can be
        // compared pair by pair.
        List<(Cell Cell, Vector3 Point)> Volley(int fps, float scale)
        {
            // Opened before the scale changes, so only the shot runs at the altered speed.
            Open();
            Time.scale = scale;
            UseActionSequenceView view = Begin(Shot(effect, hitType));
            Await(() => !view.WaitCursorTargets, 1f / fps);
            Time.scale = 1;
            return Range.Hits.ConvertAll(hit => (hit.Cell, hit.Point)).OrderBy(hit => hit.Cell.Position).ToList();
        }

        List<(Cell Cell, Vector3 Point)> usual = Volley(60, 1);
        Assert.That(usual, Has.Count.EqualTo(6));
        // Each variant is held against 60 frames at normal speed: the same cells, and points less
        // than 0.1 apart.
        foreach (List<(Cell Cell, Vector3 Point)> other in (List<(Cell Cell, Vector3 Point)>[])[Volley(30, 1), Volley(144, 1),
            Volley(60, 2)])
        {
            Assert.That(other.Select(hit => hit.Cell.Position), Is.EqualTo(usual.Select(hit => hit.Cell.Position)));
            Assert.That(other.Zip(usual, (a, b) => Vector3.Distance(a.Point, b.Point)), Is.All.LessThan(0.1f));
        }
    }

    [TestCase("kit_bullet")]
    [TestCase("kit_lightning")]
    [TestCase("kit_missile")]
    public void AShipThatLeavesTheLineIsNotHurt(string effect)
    {
        Open(enemies: "Windlass");
        AbilityActionSequence shot = Records.Fill(Shot(effect), new { m_actions = new[] { Fleets.Damage("100") } });
        // Proves that this shot does hurt a ship that stays, without which the unchanged damage
        // below would mean nothing.
        Cast(shot);
        Assert.That(Enemy().ShieldDamageReceived, Is.Positive);

        long before = Enemy().ShieldDamageReceived;
        UseActionSequenceView view = Begin(shot);
        // Moved once the effect exists but before it is over, so the shot was launched at the old
        // place.
        Enemy().View!.transform.position += Vector3.down * 8;
        Await(() => !view.WaitCursorTargets);
        Assert.That((Hit, Enemy().ShieldDamageReceived), Is.EqualTo(("", before)));
    }

    [TestCase("kit_laser")]
    [TestCase("kit_stealing")]
    [TestCase("kit_lightning")]
    [TestCase("kit_barrage")]
    public void AWeaponThatNeedsOneShipEndsAtOnceWhenAimedAtAll(string effect)
    {
        Open();
        UseActionSequenceView view = Begin(Shot(effect, target: ActionTarget.All));
        // Three frames are enough to tell an effect that ends at once from one that goes on
        // waiting for a contact.
        Frames(3);
        Assert.That((view.WaitCursorTargets, Hit), Is.EqualTo((false, "")));
    }

    [Test]
    public void AShieldRipplesOnTheSideThatWasHit()
    {
        Open();
        Begin(Shot("kit_bullet", HitTarget, ActionTarget.CellRight), Own(LEFT));
        // Stops at the first contact, when the ripple has just been set.
        Await(() => Hit != "");
        Vector4 ripple = Enemy(RIGHT).View!.InChildren<FxEnergyShield>()!.InChildren<MeshRenderer>()!.material!.GetVector("_Point1");
        Vector3 from = Own(LEFT).GetWorldPosition() - Enemy(RIGHT).GetWorldPosition();
        // The angle ignores length, so only the direction of the ripple counts: it must point from
        // the ship that was hit to the shooter, within 10 degrees.
        Assert.That(Vector3.Angle(new Vector3(ripple.x, ripple.y, ripple.z), from), Is.LessThan(10));
    }

    /// <summary>
    /// Raising the wall is itself a cast, but the shot that follows clears the records again, so
    /// the answer holds only the shot's contacts.
    /// </summary>
    private string Fire(string effect, SequenceHitType hitType, Twist twist)
    {
        if (twist == Twist.Wall)
            RaiseEnemyWall();
        if (twist == Twist.Dodges)
            LetDodge(Enemy());
        if (twist == Twist.Invisible)
            Give(ConditionType.Invisibility, Enemy());

        // For allies the back ship fires at the front cell of its own side, hence "ownFront" in
        // the table.
        return twist == Twist.ForAllies
            ? Cast(TrialAbility.Sequence(effect, hitType, ActionSide.Ally, ActionTarget.CellFront), Own(BACK))
            : Cast(Shot(effect, hitType, twist == Twist.AimedAtBack ? ActionTarget.CellBack : ActionTarget.CellFront));
    }
}
