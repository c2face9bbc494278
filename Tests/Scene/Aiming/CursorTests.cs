/*
 * Checks how a player aims: which cursor a weapon gets, which ship it locks, how ships are lit and
 * how time slows until the shot or its end. Most tests call Drag, which opens a battle and shows
 * the cursor for one prepared ability, then MoveTo, which places a scripted pointer and lets the
 * cursor follow. They then read the lock, the highlights or the hit. The cursor belongs to the
 * battle that is open, so it can be asked for only after a range has been opened.
 */
using static Game.Data.CursorType;

namespace Tests;

public sealed class CursorTests : RangeTest
{
    private CursorManager Cursor => (CursorManager)Range.Battle.Agressor.Cursor!;

    // The columns: NoHit, HitFirst, HitAll, HitTarget.
    [TestCase("", None, None, None, Point)]
    [TestCase("kit_bullet kit_laser kit_death_ray kit_melee kit_lightning kit_ball kit_stealing kit_stream kit_guns kit_salvo", Point,
        LineFirst, LineAll, Point)]
    [TestCase("kit_missile kit_grenades", Point, AoeFirst, AoeFirst, AoePoint)]
    [TestCase("kit_launcher", Point, None, AoeFirst, None)]
    [TestCase("kit_barrage", Point, None, None, AoePoint)]
    [TestCase("kit_aura kit_link", Point, None, None, None)]
    public void TheCursorFollowsFromWeaponAndHitType(string effects, params CursorType[] cursors)
    {
        foreach (EngineObject? effect in effects.Split(' ').Select(name => CursorShapes.GetEffect(Shot(name))))
        {
            // The hit types come in the order of their values, and the columns have to keep to it.
            // A further hit type would need a further column in every row.
            Assert.That(Enum.GetValues<SequenceHitType>().Select(type => CursorShapes.GetCursorType(CursorLockType.LockOnly, type, effect)),
                Is.EqualTo(cursors));
            // A predefined lock outweighs the effect: even a weapon with a line or a ring of its
            // own gets no visible cursor.
            Assert.That(CursorShapes.GetCursorType(CursorLockType.Predefined, SequenceHitType.HitFirst, effect), Is.EqualTo(Invisible));
        }
    }

    [Test]
    public void DraggingSlowsTimeDarkensTheForbiddenAndLocksTheNearestPermitted()
    {
        Drag(Shot("kit_bullet"), BACK);
        // The ability may lock enemies only, so a pointer on an own ship slows time but finds no
        // target.
        MoveTo(Own().GetWorldPosition());
        Assert.That((Time.scale < 0.5f, Cursor.LockedShip, Cursor.IsValidTarget()), Is.EqualTo((true, (ShipView?)null, false)));
        Assert.That((Light(Own()), Light(Enemy())), Is.EqualTo((ShipHighlight.Type.Dark, ShipHighlight.Type.Light)));

        // The pointer stands one unit beside the ship, so the lock has to come from nearness and
        // not from an exact hit.
        MoveTo(Enemy(BACK).GetWorldPosition() + Vector3.back);
        // Enemy() is another ship than the locked one and is marked too, so the lock and the
        // highlight are asserted apart.
        Assert.That((Cursor.LockedShip, Light(Enemy())), Is.EqualTo((Enemy(BACK).View, ShipHighlight.Type.Enemy)));

        Cursor.Hide();
        Assert.That(Range.Battle.Battlefield.GetAllUnits().Select(Light), Is.All.EqualTo(ShipHighlight.Type.Default));
        Assert.That(Cursor.LockedShip, Is.Null);
    }

    [TestCase("casts", ExpectedResult = "Right")]
    [TestCase("misses", ExpectedResult = "Front")]
    [TestCase("is stunned", ExpectedResult = "")]
    [TestCase("dies", ExpectedResult = "")]
    public string TimeReturnsWhenTheShip(string fate)
    {
        Drag(Shot("kit_bullet", SequenceHitType.HitTarget), FRONT);
        // Thirty units to the side there is nothing to lock. The shot is fired all the same and
        // strikes the front ship.
        MoveTo(fate == "misses" ? Vector3.right * 30 : Enemy(RIGHT).GetWorldPosition());
        Assert.That(Time.scale, Is.LessThan(0.5f));

        // A dead or stunned ship gets no call to Hide: the aiming has to end by itself, and time
        // has to return with it.
        if (fate == "dies")
        {
            Kill(Own());
        }
        else if (fate == "is stunned")
        {
            Give(ConditionType.Stun, Own());
        }
        else
        {
            // Fired before hiding, because Hide drops the lock that the shot needs.
            TrialCast.Fire(Own(), Own().ActiveAbility!);
            Cursor.Hide();
        }

        Seconds(2.5f);
        Assert.That((Time.scale, Cursor.IsAiming), Is.EqualTo((1f, false)));
        // Compared with the ExpectedResult of the case. It is empty where the ship never got to
        // fire.
        return Hit;
    }

    [Test]
    public void AnUnknownLockIsAnErrorAndNoTarget()
    {
        Drag(Shot("kit_bullet"), FRONT);
        // Hidden and shown again, so that the cursor starts afresh with the changed data.
        Cursor.Hide();
        ActiveAbility ability = Own().ActiveAbility!;
        Change(ability.Data!, new { m_cursorLockType = (CursorLockType)7, m_cursorLockFilter = (CursorLockFilter)8 });
        Cursor.Show(Own().View, ability);
        Assert.That(() => Cursor.IsValidTarget(), Throws.InstanceOf<NotImplementedException>());

        // Here the cursor meets the unknown filter while frames run. The exception ends up in the
        // log instead of reaching the test, and the 8 in its text is the filter from above.
        MoveTo(Enemy().GetWorldPosition());
        Assert.That(Cursor.LockedShip, Is.Null);
        Assert.That(TakeLogged(LogKind.Exception), Has.Some.Contains("Case for 8 not implemented"));
    }

    [Test]
    public void AReleaseInTheFrameOfTheArrivalAimsAtWhatLiesThere()
    {
        Drag(Shot("kit_bullet"), BACK);
        MoveTo(Own().GetWorldPosition());
        // The pointer is set directly, without MoveTo, so no frame passes. Settle alone has to
        // bring the lock up to date.
        Cursor.ScriptedPointer = Enemy(BACK).GetWorldPosition();
        Cursor.Settle();
        Assert.That(Cursor.LockedShip, Is.EqualTo(Enemy(BACK).View));

        Cursor.ScriptedPointer = Own().GetWorldPosition();
        Cursor.Settle();
        Assert.That(Cursor.LockedShip, Is.Null, "and at nothing once it has left");
    }

    [Test]
    public void ARingIsAsWideAsTheBlast()
    {
        Drag(Shot("kit_missile").With(AbilityActionSequence.Param.Type.Radius, "4"), FRONT);
        // A point from which a radius of 4 reaches both ships. Others may be in range as well.
        MoveTo(new Vector3(0, 0, 7.6f));
        Assert.That(InScene<AoeCursor>().Single().ShipsInRange, Is.SupersetOf((ShipView?[])[Enemy().View, Enemy(BACK).View]));
        // The scale is the diameter: 2 × 4 = 8.
        Assert.That(InScene<AoeCursor>().Single().transform.localScale.x, Is.EqualTo(8));
    }

    [Test]
    public void ACustomCursorEndsOnTheLockedShipSensesUpToThePointerAndIsMadeOnce()
    {
        Drag(Shot("kit_bullet"), FRONT);
        Cursor.Hide();
        ActiveAbility ability = Own().ActiveAbility!;
        // The 7 links the ability to the settings below, which carry the same id and the custom
        // prefab.
        Change(ability.Data!, new { m_cursorSettingsId = 7 });
        CursorManager.Settings settings = Records.Fill(new CursorManager.Settings(), new { m_id = 7, m_customPrefab = MakeCustomCursor() });
        Records.Fill(Cursor, new { m_settings = new[] { settings } });

        // The second target shows that the cursor turns to another ship and that its object is
        // used again.
        foreach (Ship target in (Ship[])[Enemy(LEFT), Enemy(RIGHT)])
        {
            Cursor.Show(Own().View, ability);
            // Six units short, the extra length of 2 still leaves a gap of 4, so nothing is
            // locked. At three units the gap is 1, and the hull is reached.
            MoveTo(Vector3.MoveTowards(target.GetWorldPosition(), Own().GetWorldPosition(), 6));
            Assert.That((Cursor.Current, Cursor.LockedShip), Is.EqualTo((Custom, (ShipView?)null)));

            // Short of the hull, which only the box's extra length reaches.
            MoveTo(Vector3.MoveTowards(target.GetWorldPosition(), Own().GetWorldPosition(), 3));
            Assert.That((Cursor.LockedShip, Light(target)), Is.EqualTo((target.View, ShipHighlight.Type.Enemy)));
            Vector3 end = InScene<CustomCursor>().Single().transform.Find("end")!.position;
            // The end leaves the pointer and snaps to the locked ship, but stays on the ground at
            // height 0.
            Assert.That((Vector3.Distance(end, target.GetWorldPosition()) < 0.3f, end.y), Is.EqualTo((true, 0f)));
            Cursor.Hide();
            Assert.That(InScene<CustomCursor>(), Is.Empty);
        }

        // Counted among the children, where the hidden cursor remains although InScene no longer
        // finds it.
        Assert.That(Cursor.transform.children.Count(child => child.Get<CustomCursor>()), Is.EqualTo(1));
    }

    [Test]
    public void ALessonLetsOnlyItsTargetBeLocked()
    {
        PlayerStart.Begin();
        TutorialLogic.SpecialCases lesson = TutorialLogic.Current.Special;
        lesson.predefinedAbility = new() { targetPos = BACK };
        // The lesson hangs on a static object and would otherwise restrict the aim of later tests.
        AtEnd(() => lesson.predefinedAbility = null);
        Drag(Shot("kit_bullet"), FRONT);

        MoveTo(Enemy().GetWorldPosition());
        // The filter would permit this enemy, but the lesson names the back position, so it is
        // dark like a forbidden ship.
        Assert.That((Cursor.LockedShip, Light(Enemy())), Is.EqualTo(((ShipView?)null, ShipHighlight.Type.Dark)));
        MoveTo(Enemy(BACK).GetWorldPosition());
        Assert.That(Cursor.LockedShip, Is.EqualTo(Enemy(BACK).View));
    }

    [Test]
    public void TheCommandCastsAsIfAimedByHand()
    {
        Open(own: "Sleetfox");
        Dev.Play("run cast own:0 enemy:1\nsleep 4");
        // Only the end is compared, so hits before these five don't matter.
        Assert.That(Hit, Does.EndWith("Left Left Left Left Left"));
    }

    private static ShipHighlight.Type Light(Unit unit) => unit.Body!.Behaviour.Highlight!.Get();

    private static CustomCursor MakeCustomCursor()
    {
        var root = new SceneObject("fork");
        // The pattern stays inactive, or InScene would find it beside the copy and Single would
        // fail.
        root.SetActive(false);
        Transform begin = new SceneObject("begin").transform;
        Transform end = new SceneObject("end").transform;
        var box = new SceneObject("box");
        Array.ForEach([begin, end, box.transform], part => part.SetParent(root.transform));
        box.Add<BoxCollider>().size = new Vector3(1, 5, 1);
        CustomCursor cursor = root.Add<CustomCursor>();
        ColliderEventListener listener = Records.Fill(box.Add<ColliderEventListener>(), new { m_collisionProfileId = 2 });
        // The names must match the fields of CustomCursor, so a field renamed there has to be
        // renamed here.
        return Records.Fill(cursor, new { m_begin = begin, m_end = end, m_colliderExtraLength = 2, m_colliderEventListener = listener });
    }

    /// <summary>
    /// Opens a new battle each time, so ships and abilities fetched before this call belong to the
    /// old one.
    /// </summary>
    private void Drag(AbilityActionSequence sequence, BattlePos caster)
    {
        Open();
        ActiveAbility ability = Own(caster).ActiveAbility!;
        Change(ability.Data!, new
        {
            m_actionSequences = new[] { sequence }, m_cursorLockType = CursorLockType.LockOnly, m_cursorLockFilter = CursorLockFilter.Enemy,
        });
        Cursor.Show(Own(caster).View, ability);
    }

    /// <summary>
    /// The wait gives the cursor time to reach the point and to renew its lock and highlights.
    /// </summary>
    private void MoveTo(Vector3 point)
    {
        Cursor.ScriptedPointer = point;
        Seconds(0.6f);
    }
}
