/*
 * Checks abilities as data: the timing, targets and actions of sequences, the conditions of
 * actions, the tree of modifiers and the text that describes an ability. The helpers at the end
 * build sequences and modified lasers from a few fields, so a test states just what matters to it.
 * Changes to the shared ability tables are made through Fill inside the test that needs them.
 * Several tests make sure that clones and modified abilities leave the table entries as they are.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

using Key = AbilityActionSequence.Param.Type;

public sealed class AbilityTests : DataTest
{
    /// <summary>
    /// The repeat delay is multiplied by the repeat and added: 0.5 + 3 * 1/4 = 1.25. A negative
    /// repeat counts as 0, and a negative sum is raised to 0.
    /// </summary>
    [TestCase(0.5f, 3, ExpectedResult = 1.25f)]
    [TestCase(0.5f, -2, ExpectedResult = 0.5f)]
    [TestCase(-1, 0, ExpectedResult = 0)]
    public float Delays(float delay, int repeat) => Timed((Key.Delay, $"{delay}"), (Key.RepeatDelay, "1/4")).GetDelay(null, repeat);

    [Test]
    public void ModifiersShortenRepeatsOnlyBehindTheirSwitch()
    {
        // The modifier takes a quarter off the repeat delay. Two repeats of 1 make 2 without the
        // RepeatDelayModifier key and 2 * 0.75 = 1.5 with it; the presence of the key is what
        // counts.
        ActiveAbility ability = Laser(new { m_type = AbilityModifierType.RepeatDelay, m_values = new[] { 0.25f } });
        Assert.That(Timed((Key.RepeatDelay, "1")).GetDelay(ability, 2), Is.EqualTo(2));
        Assert.That(Timed((Key.RepeatDelay, "1"), (Key.RepeatDelayModifier, "")).GetDelay(ability, 2), Is.EqualTo(1.5f));
    }

    [Test]
    public void AFormulaIsDrawnAnewEachTime()
    {
        AbilityActionSequence sequence = Timed((Key.Delay, "rnd(1,9)"));
        // If the formula were drawn once and kept, all twenty values would be the same.
        Assert.That(Enumerable.Range(0, 20).Select(_ => sequence.GetDelay(null, 0)).Distinct().Count(), Is.GreaterThan(1));
    }

    [TestCase(16384 + 4, new[] { AbilityEffectPos.Center, AbilityEffectPos.Rocket1 })]
    [TestCase(1, new[] { AbilityEffectPos.Charge })]
    public void EffectsStartAtAllowedPointsAndRepeatWithTheSeed(int mask, AbilityEffectPos[] expected)
    {
        // The mask is a set of bits, and a draw picks one of the positions it allows.
        AbilityActionSequence sequence = Make<AbilityActionSequence>(new { m_effectPosition = (AbilityEffectPos)mask });
        AbilityEffectPos[] Draw()
        {
            // Seeding anew for each run makes both runs draw the same 64 positions; without it the
            // second comparison would fail.
            SeededRandom.SeedAll(4);
            return [.. Enumerable.Range(0, 64).Select(_ => sequence.GetRandomEffectPos())];
        }

        Assert.That(Draw().Distinct(), Is.EquivalentTo(expected));
        Assert.That(Draw(), Is.EqualTo(Draw()));
    }

    [Test]
    public void ModifiersAppendActionsToTheirOwnSequenceAndItsClones()
    {
        IReadOnlyList<AbilityActionSequence> sequences = Fill(
            AbilityData.Get(LASER)!, new { m_actionSequences = new object[] { new { }, new { } } }).ActionSequences;
        static object Appends(int index, string formula) =>
            new { m_type = AbilityModifierType.AbilityAction, m_sequenceIndex = index, m_abilityAction = new { m_expression = formula } };
        // The modifiers for the two sequences are mixed on purpose. Sequence 1 must get "b" and
        // "a" in the order of the modifiers and must not get the "x" meant for sequence 0.
        ActiveAbility ability = Laser(Appends(1, "b"), Appends(0, "x"), Appends(1, "a"));

        // The clone is recognised by its original, and its own default action stays in front of
        // the added ones.
        Assert.That(ability.GetAbilityActions(sequences[1].Clone())!.Select(action => action.Expression),
            Is.EqualTo(new[] { "[atk]", "b", "a" }));
        // The added actions go into the returned list. If they went into the sequence, they would
        // pile up with each call.
        Assert.That(sequences[1].Actions, Has.Count.EqualTo(1));
        // A sequence that does not belong to the ability gives null, not an empty list.
        Assert.That(ability.GetAbilityActions(new AbilityActionSequence()), Is.Null);
    }

    [Test]
    public void TargetsComeFromTheFirstModifierOfTheirKind()
    {
        AbilityActionSequence sequence = new AbilityActionSequence().Clone(ActionTarget.FromModifier);
        AbilityAction action = Make<AbilityAction>(new { m_target = ActionTarget.FromModifier });
        // Both kinds of target modifier are present, so each lookup has to pass over the other
        // kind. Of the two sequence targets the first wins.
        ActiveAbility ability = Laser(
            new { m_type = AbilityModifierType.ActionTarget, m_actionTarget = ActionTarget.Far },
            new { m_type = AbilityModifierType.SequenceTarget, m_sequenceTarget = ActionTarget.CellLeft },
            new { m_type = AbilityModifierType.SequenceTarget, m_sequenceTarget = ActionTarget.CellRight });

        Assert.That((sequence.GetAutoTarget(ability), action.GetTarget(ability)), Is.EqualTo((ActionTarget.CellLeft, ActionTarget.Far)));
        // Without an ability, or without a fitting modifier, FromModifier falls back to Default.
        Assert.That((sequence.GetAutoTarget(null), action.GetTarget(Laser())), Is.EqualTo((ActionTarget.Default, ActionTarget.Default)));
    }

    [Test]
    public void ACloneLeavesItsSourceAlone()
    {
        var action = new { m_chance = "", m_conditions = new { m_conditions = new[] { new { } } } };
        AbilityActionSequence source = Make<AbilityActionSequence>(new { m_actions = new[] { action } });
        AbilityActionSequence clone = source.Clone(ActionTarget.Far);
        // The clone is changed at two depths, in its list of actions and in a condition within an
        // action, because a shallow copy would share the second with the source.
        clone.AddAbilityAction(AbilityAction.Attack);
        Fill(clone.Actions[0].Condition.Conditions[0], new { m_type1 = ActionConditionType1.Never });

        Assert.That(clone.Original, Is.SameAs(source));
        Assert.That((source.Actions.Count, source.GetAutoTarget(null)), Is.EqualTo((1, ActionTarget.Default)));
        Assert.That((source.Actions[0].Condition.GetType1(0), clone.Actions[0].Chance), Is.EqualTo((ActionConditionType1.Always, "100")));
    }

    [Test]
    public void AnActionAnswersOnlyForItsOwnKind()
    {
        // The first number is the form, cut from 2.9 to 2, and the second is the reset flag, where
        // 1 means true.
        AbilityAction form = Make<AbilityAction>(new { m_type = ActionType.SetForm, m_floatParams = new[] { 2.9f, 1 } });
        Assert.That((form.GetFormAction(out bool reset), reset), Is.EqualTo((2, true)));
        Assert.Throws<ArgumentException>(() => form.GetConditionType());
        Assert.Throws<ArgumentException>(() => AbilityAction.Attack.GetFormAction(out _));
    }

    [Test]
    public void GroupsAreLookedUpOnlyWhenApplied()
    {
        Fill(AbilityStorage.Const, new { m_actionGroups = new { m_list = new[] { new { m_id = 3, m_name = "Burns" } } } });
        static string? GroupOf(bool applied, int id) =>
            Make<AbilityAction>(new { m_isActionGroupApplied = applied, m_actionGroupId = id }).ActionGroup?.Name;
        // An id that is not applied or is negative gives a group with an empty name. An applied id
        // that the table lacks gives no group at all, so callers have to allow for null.
        Assert.That(new[] { GroupOf(true, 3), GroupOf(false, 3), GroupOf(true, -1), GroupOf(true, 4) },
            Is.EqualTo(new[] { "Burns", "", "", null }));
    }

    /// <summary>
    /// Multiple asks whether b divides a. With b = 0 a plain remainder would throw; here 0 counts
    /// as a multiple of 0 and 5 does not. int.MinValue with -1 is listed because that remainder
    /// overflows in C#.
    /// </summary>
    [TestCase(ActionConditionCmp.Multiple, 6, 3, ExpectedResult = true)]
    [TestCase(ActionConditionCmp.Multiple, 5, 0, ExpectedResult = false)]
    [TestCase(ActionConditionCmp.Multiple, 0, 0, ExpectedResult = true)]
    [TestCase(ActionConditionCmp.Multiple, int.MinValue, -1, ExpectedResult = true)]
    [TestCase(ActionConditionCmp.LessOrEqual, 3, 3, ExpectedResult = true)]
    [TestCase(ActionConditionCmp.Less, 3, 3, ExpectedResult = false)]
    public bool Compares(ActionConditionCmp cmp, int a, int b) => AbilityActionCondition.Compare(cmp, a, b);

    /// <summary>
    /// Stages below the range use the first entry, 7 shots, and those above it the last, 3 shots.
    /// </summary>
    [TestCase(-3, ExpectedResult = 7)]
    [TestCase(7, ExpectedResult = 3)]
    public int StagesAreClamped(int stage) => new EnergyRechargeData().GetShots(stage);

    [Test]
    public void ChildrenAreOfferedOnlyBehindAFinishedParent()
    {
        IReadOnlyList<AbilityModifierNode> roots = AbilityModifierTree.GetForAbility(LASER)!.Nodes;
        // The repeat modifier has the levels 0 and 1, the speed modifier just level 0. An offer
        // names the next level that is missing. The damage modifier hangs below the repeat
        // modifier and appears once that has reached level 1.
        Assert.That(Offers(), Is.EqualTo(new[] { (REPEAT_MODIFIER, 0), (SPEED_MODIFIER, 0) }));
        Assert.That(Offers(new AbilityModifier(roots[0], 0)), Is.EqualTo(new[] { (REPEAT_MODIFIER, 1), (SPEED_MODIFIER, 0) }));
        Assert.That(Offers(new(roots[0], 0), new(roots[0], 1), new(roots[1], 0)), Is.EqualTo(new[] { (DAMAGE_MODIFIER, 0) }));
        // A cloned node has the same content but is another object, so the progress made on it
        // does not count for the tree.
        Assert.That(Offers(new AbilityModifier(roots[0].Clone(), 1)), Is.EqualTo(Offers()), "progress counts by node");
    }

    [Test]
    public void ATreeComesBackFromItsBytes()
    {
        AbilityModifierTree tree = AbilityModifierTree.Get(LASER_TREE)!;
        tree.BeforeWrite();
        // The nodes are emptied between writing and reading, so that what is found afterwards must
        // come from the bytes.
        Fill(tree, new { m_nodes = Array.Empty<object>() }).AfterRead();
        Assert.That(tree.Nodes[0].Nodes[0].AbilityModifierId, Is.EqualTo(DAMAGE_MODIFIER));

        // Unreadable bytes leave the tree empty and log an error that names it, instead of
        // throwing.
        Fill(tree, new { m_serializedNodes = new byte[] { 255, 255, 255 } }).AfterRead();
        Assert.That(tree.Nodes, Is.Empty);
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains($"tree {LASER_TREE}"));
    }

    /// <summary>
    /// The kind decides which table the id is looked up in. An Additional ability finds nothing,
    /// even with an id that exists as an active one.
    /// </summary>
    [TestCase(AbilityType.Active, LASER, ExpectedResult = typeof(AbilityData))]
    [TestCase(AbilityType.Passive, SHIELD_PASSIVE, ExpectedResult = typeof(PassiveAbilityData))]
    [TestCase(AbilityType.Additional, LASER, ExpectedResult = null)]
    public Type? ATreeFindsItsAbilityByKind(AbilityType type, int id) =>
        Make<AbilityModifierTree>(new { m_abilityType = type, m_abilityId = id }).AbilityData?.GetType();

    [Test]
    public void TheCommandReadsAnAbilityOut()
    {
        var wounded = new { m_type1 = ActionConditionType1.IfTarget, m_type2 = ActionConditionType2.HealthLess, m_expression = "30" };
        // The laser gets one sequence with one action that uses chance, condition, duration and
        // formula together, so that each part of the sentence shows up in the text.
        Fill(AbilityData.Get(LASER)!, new
        {
            m_actionSequences = Sequence(new
            {
                m_type = ActionType.ConditionAdd, m_side = ActionSide.Enemy, m_expression = "[atk]*2", m_chance = "50",
                m_floatParams = new[] { ConditionType.Ignite },
                m_params = new { m_keys = new[] { AbilityAction.Params.Type.ConditionDuration }, m_values = new[] { "5" } },
                m_conditions = new { m_conditions = new[] { wounded } },
            }),
        });

        Assert.That(AbilityCommands.Describe(["1002"]), Is.EqualTo("""
            Ability 1002: ready after 7 s, then every 13 s.
            1. Aims at Enemy (Default).
               Adds Ignite of [atk]*2 on Enemy (All), with a chance of 50 %, only IfTarget HealthLess 30; ConditionDuration 5.
            """));
        // An unknown id is reported as a wrong argument.
        Assert.Throws<ArgumentException>(() => AbilityCommands.Describe(["4"]));
    }

    /// <summary>
    /// Keys and values are passed as pairs and become the effect parameters of an otherwise empty
    /// sequence.
    /// </summary>
    private static AbilityActionSequence Timed(params (Key Key, string Value)[] parameters) =>
        Make<AbilityActionSequence>(new { m_effectParams = parameters.Select(param => new { m_key = param.Key, m_value = param.Value }) });

    /// <summary>
    /// Each argument holds the fields of one modifier. Their order is kept, which the tests of
    /// precedence need.
    /// </summary>
    private static ActiveAbility Laser(params object[] modifiers) =>
        new(LASER, null, 0, SetOf(modifiers.Select(fields => new AbilityModifier(Make<AbilityModifierData>(fields)))));

    private static AbilityModifiers SetOf(IEnumerable<AbilityModifier> modifiers)
    {
        var set = new AbilityModifiers();
        set.Modifiers.AddRange(modifiers);
        return set;
    }

    private static (int Id, int Level)[] Offers(params AbilityModifier[] taken)
    {
        List<AbilityModifier> offers = [];
        // The same list is handed from root to root, so the offers come in the order of the roots.
        foreach (AbilityModifierNode root in AbilityModifierTree.GetForAbility(LASER)!.Nodes)
            root.AddAvailableNodes(ref offers, SetOf(taken));
        return [.. offers.Select(offer => (offer.Data.Id, offer.Level))];
    }
}
