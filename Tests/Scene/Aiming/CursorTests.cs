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
        foreach (var effect in effects.Split(' ').Select(name => CursorShapes.GetEffect(Shot(name))))
        {
            Assert.That(Enum.GetValues<SequenceHitType>().Select(type => CursorShapes.GetCursorType(CursorLockType.LockOnly, type, effect)),
                Is.EqualTo(cursors));
            Assert.That(CursorShapes.GetCursorType(CursorLockType.Predefined, SequenceHitType.HitFirst, effect), Is.EqualTo(Invisible));
        }
    }

    [Test]
    public void DraggingSlowsTimeDarkensTheForbiddenAndLocksTheNearestPermitted()
    {
        Drag(Shot("kit_bullet"), BACK);
        MoveTo(Own().GetWorldPosition());
        Assert.That((Time.scale < 0.5f, Cursor.LockedShip, Cursor.IsValidTarget()), Is.EqualTo((true, (ShipView?)null, false)));
        Assert.That((Light(Own()), Light(Enemy())), Is.EqualTo((ShipHighlight.Type.Dark, ShipHighlight.Type.Light)));

        MoveTo(Enemy(BACK).GetWorldPosition() + Vector3.back);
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
        MoveTo(fate == "misses" ? Vector3.right * 30 : Enemy(RIGHT).GetWorldPosition());
        Assert.That(Time.scale, Is.LessThan(0.5f));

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
            TrialCast.Fire(Own(), Own().ActiveAbility!);
            Cursor.Hide();
        }

        Seconds(2.5f);
        Assert.That((Time.scale, Cursor.IsAiming), Is.EqualTo((1f, false)));
        return Hit;
    }

    [Test]
    public void ARingIsAsWideAsTheBlast()
    {
        Drag(Shot("kit_missile").With(AbilityActionSequence.Param.Type.Radius, "4"), FRONT);
        MoveTo(new Vector3(0, 0, 9.3f));
        Assert.That(InScene<AoeCursor>().Single().ShipsInRange, Is.SupersetOf((ShipView?[])[Enemy().View, Enemy(BACK).View]));
        Assert.That(InScene<AoeCursor>().Single().transform.localScale.x, Is.EqualTo(8));
    }

    [Test]
    public void TheCommandCastsAsIfAimedByHand()
    {
        Open(own: "Sleetfox");
        Dev.Play("run cast own:0 enemy:1\nsleep 4");
        Assert.That(Hit, Is.EqualTo("Left Left Left Left Left Left"));
    }

    private static ShipHighlight.Type Light(Unit unit) => unit.Body!.Behaviour.Highlight!.Get();

    private void Drag(AbilityActionSequence sequence, BattlePos caster)
    {
        Open();
        var ability = Own(caster).ActiveAbility!;
        Change(ability.Data!, new
        {
            m_actionSequences = new[] { sequence }, m_cursorLockType = CursorLockType.LockOnly, m_cursorLockFilter = CursorLockFilter.Enemy,
        });
        Cursor.Show(Own(caster).View, ability);
    }

    private void MoveTo(Vector3 point)
    {
        Cursor.ScriptedPointer = point;
        Seconds(0.6f);
    }
}
