/*
 * Checks the rules by which a ship takes, refuses, refreshes, stacks and drops conditions, and
 * what else follows from holding them: stunned slots, resistance, charge speed and the calls to
 * views. Most tests stage a battle, offer conditions from chosen casters and read what the ship
 * holds afterwards. Watch turns the manager's events into words, and RecordingHost puts view calls
 * and events into one list so that their order can be compared. Time passes either for a single
 * ship through Tick or for the whole battle through its steps.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Tests;

public sealed class ConditionManagerTests : ConditionTest
{
    /// <summary>
    /// Both are reasons that NotAdded reports. They are compared word for word, so a change of the
    /// text in the manager has to be repeated here.
    /// </summary>
    private const string STACKED = "it is stacked onto the present one";
    private const string KEPT = "the present one is better";

    /// <summary>
    /// NUnit runs the SetUp of the base class first, so the fleets are installed when these ships
    /// are added. Stage can only use them afterwards.
    /// </summary>
    [SetUp]
    public void AddShips()
    {
        AddTagged("Titan", UnitTags.Type.Titan);
        AddTagged("Wide", UnitTags.Type.Destroyer);
        AddTagged("Stacker", UnitTags.Type.EnableDamageBuffStack, UnitTags.Type.EnableDamageResistBuffStack,
            UnitTags.Type.EnableIgniteBuffStack);
    }

    // What is held lasts 10 s, has the value 30 and comes from the first ship. The outcome is followed by the values held afterwards.
    [TestCase(Kind.Might, Kind.Might, 20, 40, "same", KEPT, "30", TestName = "a higher value over a longer time is the lower rate")]
    [TestCase(Kind.Might, Kind.Might, 20, 60, "same", "refreshed", "60", TestName = "an equal rate refreshes")]
    [TestCase(Kind.Might, Kind.Might, 0, 99, "same", KEPT, "30", TestName = "a duration of 0 loses")]
    [TestCase(Kind.Might, Kind.MightActive, 10, 5, "same", "added", "5", TestName = "a variant is a type of its own")]
    [TestCase(Kind.Stun, Kind.Stun, 9, 0, "other", KEPT, "-")]
    [TestCase(Kind.Stun, Kind.Stun, 10, 0, "other", "refreshed", "-")]
    [TestCase(Kind.DamageBuff, Kind.DamageBuff, 1, 20, "other", "refreshed", "0.2", TestName = "without the tag a damage buff replaces")]
    [TestCase(Kind.DamageBuff, Kind.DamageBuff, 1, 20, "stacker", STACKED, "0.5", TestName = "with the tag damage buffs add up")]
    [TestCase(Kind.DamageBuffActive, Kind.DamageBuffActive, 1, 20, "stacker", "refreshed", "0.2",
        TestName = "the active variant never stacks")]
    [TestCase(Kind.DamageResistBuff, Kind.DamageResistBuff, 50, 1, "stacker", STACKED, "31",
        TestName = "stacking does not ask which is better")]
    [TestCase(Kind.DamageResistDebuff, Kind.DamageResistDebuff, 10, 5, "stacker", "added", "30 5",
        TestName = "per caster comes before stacking")]
    [TestCase(Kind.IgniteBuff, Kind.IgniteBuff, 10, 5, "stacker", STACKED, "35")]
    [TestCase(Kind.IgniteSupportMultiple, Kind.IgniteSupportMultiple, 10, 5, "other", "added", "30 5")]
    [TestCase(Kind.IgniteSupportMultiple, Kind.IgniteSupportMultiple, 10, 50, "same", "refreshed", "50")]
    [TestCase(Kind.Ignite, Kind.Ignite, 10, 29, "other", KEPT, "30")]
    [TestCase(Kind.CritDamageBuff, Kind.CritDamageBuff, 1, 10, "same", "refreshed", "40")]
    [TestCase(Kind.ObjectNY18SlowCharge, Kind.ObjectNY18SlowCharge, 10, 150, "same", "refreshed", "100")]
    [TestCase(Kind.LifeDrain, Kind.AxePassiveRay, 10, 60, "same", "refreshed", "60", TestName = "the axe ray is a life drain")]
    [TestCase(Kind.Invulnerability, Kind.Stun, 1, 0, "same", "added", "-")]
    [TestCase(Kind.ObjectNY18NoDebuff, Kind.Curse, 1, 5, "same", "of ObjectNY18's ability", "")]
    [TestCase(Kind.ValentineShield, Kind.Stun, 1, 0, "same", "of Immunity Shield ability", "")]
    [TestCase(Kind.ValentineShield, Kind.Ignite, 1, 5, "same", "added", "5")]
    [TestCase(Kind.ZealotNoEnergyDebuff, Kind.StunEnergy, 1, 0, "same", "of Zealot's ability", "")]
    [TestCase(Kind.ZealotNoEnergyDebuff, Kind.Stun, 1, 0, "same", "added", "-")]
    [TestCase(Kind.HellkernShield, Kind.StunEnergy, 1, 0, "same", "of Hellkern's ability", "")]
    [TestCase(Kind.HellkernShield, Kind.StunActiveAbility, 1, 0, "same", "added", "-")]
    public void ANewcomerMeetsWhatIsHeld(Kind held, Kind comes, int seconds, int value, string by, string outcome, string values)
    {
        // The places serve as casters: front is "same", left is "other" and right is "stacker",
        // whose tags allow stacking.
        Stage("Dummy,Dummy,Stacker", "Dummy");
        Offer(Own, Foe, held, 10, 30);
        // Watching starts after the first offer, so that its own "added" is not in the list.
        List<string> outcomes = Watch(Foe);

        Offer(by switch { "same" => Own, "other" => Ally(BattlePos.Left), _ => Ally(BattlePos.Right) }, Foe, comes, seconds, value);

        // A variant may be held under another type: the axe ray is found as a life drain. A
        // refused newcomer whose type is not held gives an empty list and the text "".
        List<ConditionBase> after = Foe.Conditions.GetAll<ConditionBase>(ConditionSamples.ReportedType(comes));
        Assert.That(outcomes, Is.EqualTo(new[] { outcome }));
        // Better means more value for each second. Held is 30 over 10 s, or 3 a second: 40 over 20
        // s is only 2 and loses, 60 over 20 s is again 3 and refreshes. Stacking adds the values
        // instead, 0.3 + 0.2 = 0.5.
        Assert.That(string.Join(' ', after.Select(ValueOf)), Is.EqualTo(values));
        // A refresh takes over the newcomer's time, even a shorter one. A refusal or a stacking
        // leaves the 10 s alone. After "added" the first entry may be the old condition, so it is
        // not checked.
        if (outcome != "added" && after.Count > 0)
            Assert.That(after[0].TimeLeft, Is.EqualTo(outcome == "refreshed" ? seconds : 10));
    }

    [Test]
    public void ATitanRefusesStunsButNotTheStunOfItsActives()
    {
        Stage("Dummy", "Titan");
        List<string> outcomes = Watch(Foe);

        foreach (Kind kind in (Kind[])[Kind.Stun, Kind.StunEnergy, Kind.StunActiveAbility])
            Offer(Own, Foe, kind, 5);

        // Both refusals name Stun, also the one for StunEnergy.
        Assert.That(outcomes, Has.Exactly(2).EndsWith("is invulnerable to Stun"));
        Assert.That(Held(Foe), Is.EqualTo(new[] { Kind.StunActiveAbility }));
    }

    [Test]
    public void AStunOnADestroyerSilencesTheSlotThatFacesItsCaster()
    {
        Stage("Dummy,Dummy", "Wide");
        // The caster stands at the left, so only the slot with index 1 is stunned.
        Offer(Ally(BattlePos.Left), Foe, Kind.Stun, 5);
        // The tag goes onto the front ship's ability only, after Stage has made that ship and
        // before it offers its stun. The stun from the left ship keeps to one slot.
        Records.Fill(Own.ActiveAbility!.Data!, new { m_tags = Records.Tagged(AbilityTags.Type.FullDestroyerStun) });
        Offer(Own, Foe, Kind.StunEnergy, 5);

        bool[] Stunned(Kind type) => [.. Enumerable.Range(0, 3).Select(Foe.Conditions.Get<SlotStun>(type)!.CheckStun)];
        Assert.That(Stunned(Kind.Stun), Is.EqualTo(new[] { false, true, false }));
        Assert.That(Stunned(Kind.StunEnergy), Is.All.True);
    }

    [Test]
    public void ARemovalBlockStopsOnlyRequestsForItsType()
    {
        Stage("Dummy", "Dummy");
        // The type to protect is passed as a number in a parameter; the block's own value plays no
        // part.
        Offer(Own, Foe, Kind.BlockConditionRemove, 10, 0, (Key.BlockedCondition, (int)Kind.Stun));
        Offer(Own, Foe, Kind.Stun, 2);
        Offer(Own, Foe, Kind.Curse, 10, 5);

        Foe.Conditions.Remove(Kind.Stun);
        Foe.Conditions.Remove(Kind.Curse);
        Assert.That(Held(Foe), Is.EqualTo(new[] { Kind.BlockConditionRemove, Kind.Stun }));

        // Two seconds end the stun by itself, while the block lasts 10 s.
        Tick(Foe, 2);
        Assert.That(Held(Foe), Is.EqualTo(new[] { Kind.BlockConditionRemove }), "expiry is not blocked");

        Offer(Own, Foe, Kind.Stun, 2);
        // A request for all types clears the stun in spite of the block, and the block with it.
        Foe.Conditions.Remove(Kind.All);
        Assert.That(Held(Foe), Is.Empty);
        // Asks in a second way, so that the list of held conditions and the lookup by type cannot
        // drift apart.
        Assert.That(Foe.Conditions.Has(Kind.Stun), Is.False);
    }

    [Test]
    public void TheEarliestOfSeveralCountsUntilItEndsAndARemovalTakesAll()
    {
        Stage(FOUR, "Dummy");
        // Three casters give three separate debuffs. Only the earliest counts, so the resistance
        // is -10 and neither the sum of -70 nor the strongest of -40.
        Offer(Own, Foe, Kind.DamageResistDebuff, 1, 10);
        Offer(Ally(BattlePos.Left), Foe, Kind.DamageResistDebuff, 5, 20);
        Offer(Ally(BattlePos.Right), Foe, Kind.DamageResistDebuff, 5, 40);
        Assert.That((Foe.DamageResist, Foe.Conditions.GetCount(Kind.DamageResistDebuff)), Is.EqualTo((-10, 3)));

        // The first debuff runs out after 1 s and the next in line takes over with 20, although 40
        // is also held.
        Tick(Foe);
        Assert.That((Foe.DamageResist, Foe.Conditions.GetCount(Kind.DamageResistDebuff)), Is.EqualTo((-20, 2)));

        Foe.Conditions.Remove(Kind.DamageResistDebuff);
        Assert.That((Foe.DamageResist, Foe.Conditions.GetCount(Kind.DamageResistDebuff)), Is.EqualTo((0, 0)));
    }

    [Test]
    public void ViewsAndEventsAreToldInOrder()
    {
        var host = new RecordingHost();
        // Has to be set before Stage, so that the views of the new battle come from this host.
        BattleHost.Current = host;
        Stage("Dummy", "Dummy");
        Foe.Conditions.Added += (_, _, _, _) => host.Calls.Add("Added");
        // Asks the ship from inside the event whether the type is still there, which differs
        // between expiry and death.
        Foe.Conditions.Removed += (unit, type, _) => host.Calls.Add(unit.Conditions.Has(type) ? "Removed, still listed" : "Removed");

        Offer(Own, Foe, Kind.Silence, 1);
        Offer(Own, Foe, Kind.Silence, 1);
        Tick(Foe);
        // The first offer gives the first three calls, the equal second one only OnUpdate, and the
        // tick one frame and then the end.
        Assert.That(host.Take(), Is.EqualTo("OnBegin Added OnAdd OnUpdate OnFrameUpdate OnEnd Removed OnRemove"));

        Offer(Own, Foe, Kind.Silence, 1);
        // Throws away the calls of the new offer, so that the next comparison starts with the
        // death.
        host.Take();
        Kill(Foe);
        Offer(Own, Foe, Kind.Silence, 1);
        // At death the type is still listed while Removed is told, unlike at expiry. The offer to
        // the dead ship adds nothing and reports an error.
        Assert.That(host.Take(), Is.EqualTo("OnEnd Removed, still listed OnRemove BattleError"));
    }

    [TestCase(0.25f, 8, "4 7", TestName = "the step that fires counts towards the next period")]
    [TestCase(2.5f, 2, "1 1 2 2", TestName = "a long step fires for each whole period")]
    [TestCase(1 / 60f, 600, "60 119 178 237 296 355 414 473 532 591", TestName = "no tick is lost to rounding")]
    [TestCase(30, 1, "1 1 1 1 1 1 1 1 1 1", TestName = "a step is cut to the time left")]
    [TestCase(-1, 3, "")]
    public void FixedTicksFireInSteps(float step, int steps, string firings)
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Foe, Kind.TitanIgnite, 10, 100, Every(1));

        // One firing costs 100/10 = 10, so the cost divided by 10 is the number of firings, and
        // the step's number is repeated that often. With steps of 0.25 s the first comes at step
        // 4; that step counts again, so three more reach step 7. The query is lazy and ticks the
        // ship while it is read, so it may be read only once.
        IEnumerable<int> fired = Enumerable.Range(1, steps)
            .SelectMany(number => Enumerable.Repeat(number, (int)Cost(Foe, () => Tick(Foe, 1, step)) / 10));
        Assert.That(string.Join(' ', fired), Is.EqualTo(firings));
    }

    [TestCase(Kind.Might, 5, "-1", "Might.Ctor() - Invalid value = -1")]
    [TestCase(Kind.AutoSpeedBuff, 5, "-0.5", "SpeedBuff.Ctor() - Invalid value = -0.5")]
    [TestCase(Kind.Might, -2, "-1", "ConditionBase.Ctor() - Invalid duration = -2")]
    public void ABadValueCostsOneAction(Kind kind, int seconds, string value, string message)
    {
        // The battle is started here and not through Stage, because EndBattle demands that the
        // battle Stage keeps has no failures, and this one is meant to have some.
        BattleSetup teams = Teams("Dummy", "Dummy");
        using BattleRunner runner = BattleRunner.Start(teams.Aggressors, teams.Defenders)!;
        BattleInstance battle = runner.Battle;
        Unit ship = runner.Battle.Agressor.Units[0];
        // Abilities are queued only once the round runs, as Stage would also wait for.
        while (battle.Round.State != RoundState.Run)
            runner.Step();

        // Whole values are rounded by adding a half, so -1.6 gives -1.
        AbilityAction bad = Fleets.Condition(kind, seconds, value == "-1" ? "-1.6" : value);
        // The bad condition comes first and a good one follows in the same sequence, which shows
        // that the failure stops one action and not the ability.
        AbilityData ability = Fleets.AddLentAbility(0, Fleets.OnSelf(bad, Fleets.Condition(Kind.Provocation, 5)));
        var use = new UseAbility(battle.Round, ship, new ActiveAbility(ability.Id, null, 0, null), 0);
        battle.PushAction(use);
        while (!use.IsDone)
            runner.Step();

        Assert.That(Held(ship), Is.EqualTo(new[] { Kind.Provocation }));
        // The entry has to name the ability as well, so that the faulty data can be found.
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains(message).And.Contains($"{ability.Id}"));
    }

    [Test]
    public void ChargeSpeedFollowsTheRulesOfTheAbility()
    {
        Stage("Dummy", "Dummy");
        Offer(Own, Own, Kind.ActiveSpeedBuff, 10, 0.2);
        Offer(Own, Own, Kind.ActiveSpeedDebuff, 10, 0.5);
        Offer(Own, Own, Kind.ObjectNY18SlowCharge, 10, 50);
        Offer(Own, Own, Kind.AutoSpeedDebuff, 10, 2);
        Offer(Own, Own, Kind.PassiveSpeedBuff, 10, 0.25);

        AbilityTags passiveRules = Records.Make<AbilityTags>(Records.Tagged(AbilityTags.Type.PassiveChargeRules));
        // 1 + 0.2 - 0.5 = 0.7, and the slow charge of 50 percent halves it to 0.35.
        Assert.That(Own.Conditions.GetSpeed(AbilityType.Active, null), Is.EqualTo(0.35).Within(1e-6));
        // 1 - 2 would be negative, so the speed stops at 0.
        Assert.That(Own.Conditions.GetSpeed(AbilityType.Auto, null), Is.Zero);
        // The tag makes an active ability charge by the passive rules: 1 + 0.25, untouched by the
        // active debuff and the slow charge.
        Assert.That(Own.Conditions.GetSpeed(AbilityType.Active, passiveRules), Is.EqualTo(1.25));
    }

    [Test]
    public void HalfAsFastAgainTheSecondCastComesAfterTwoThirdsOfTheWait()
    {
        // Stage switches all features off, so the two that let the attacker fire its active
        // ability by itself are asked for.
        Stage("Dummy", "Dummy", RoundFeatures.AgressorActive | RoundFeatures.AgressorAi);
        Offer(Own, Own, Kind.ActiveSpeedBuff, 60, 0.5);
        StepUntil(() => Own.Stats.ActiveAbility.UseCount == 1);

        // The wait of 13 s passes at 1.5 times the speed, which takes 13/1.5, about 8.7 s. The
        // measurement starts at the first use, and the tolerance covers the steps around it.
        Assert.That(StepUntil(() => Own.Stats.ActiveAbility.UseCount == 2), Is.EqualTo(13 * 2 / 3.0).Within(0.3));
    }

    /// <summary>
    /// Percentages are held as fractions, so an offered 20 can show up as 0.2. Conditions without a
    /// value, such as a stun, give a dash.
    /// </summary>
    private static string ValueOf(ConditionBase condition) => condition switch
    {
        ValueCondition<int> whole => $"{whole.Value}",
        ValueCondition<float> fraction => $"{fraction.Value}",
        _ => "-",
    };

    /// <summary>
    /// The list goes on filling after it is returned, in the order of the events. A refusal is
    /// entered with the reason the manager gives.
    /// </summary>
    private static List<string> Watch(Unit unit)
    {
        List<string> outcomes = [];
        unit.Conditions.Added += (_, _, _, _) => outcomes.Add("added");
        unit.Conditions.Updated += (_, _, _) => outcomes.Add("refreshed");
        unit.Conditions.NotAdded += (_, reason) => outcomes.Add(reason);
        return outcomes;
    }

    /// <summary>
    /// Hands out views that all write into the one list, to which the test adds its own event
    /// entries. That makes the order between conditions, manager and events visible.
    /// </summary>
    private sealed class RecordingHost : BattleHost
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// Empties the list as it reads it, so each call returns only what came since the last.
        /// </summary>
        public string Take()
        {
            string calls = string.Join(' ', Calls);
            Calls.Clear();
            return calls;
        }

        public override ConditionBaseVirtualView CreateView(ConditionBase condition) => new ConditionView(condition, Calls);

        public override ConditionManagerVirtualView CreateView(ConditionManager conditions) => new ManagerView(conditions, Calls);

        /// <summary>
        /// Keeps the name alone, since the details are of no use in a fixed text.
        /// </summary>
        public override void SendGameError(string name, string details) => Calls.Add(name);
    }

    /// <summary>
    /// Records the life of a single condition: its begin, its frames and its end.
    /// </summary>
    private sealed class ConditionView(ConditionBase condition, List<string> calls) : ConditionBaseVirtualView(condition)
    {
        public override void OnBegin() => calls.Add(nameof(OnBegin));

        public override void OnFrameUpdate() => calls.Add(nameof(OnFrameUpdate));

        public override void OnEnd() => calls.Add(nameof(OnEnd));
    }

    /// <summary>
    /// Records what the ship's manager reports for a type, which comes after the event of the same
    /// change.
    /// </summary>
    private sealed class ManagerView(ConditionManager conditions, List<string> calls) : ConditionManagerVirtualView(conditions)
    {
        public override void OnAdd(ConditionIn conditionIn) => calls.Add(nameof(OnAdd));

        public override void OnUpdate(Kind type) => calls.Add(nameof(OnUpdate));

        public override void OnRemove(Kind type) => calls.Add(nameof(OnRemove));
    }
}
