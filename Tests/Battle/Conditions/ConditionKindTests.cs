namespace Tests;

[Category("Guard")]
public sealed class ConditionKindTests
{
    /// <summary>A harmful kind that isn't listed would stay on a destroyer from wave to wave, in the colour of harmless ones.</summary>
    [TestCase(ConditionEffect.Buff, nameof(ConditionHelper.Buffs))]
    [TestCase(ConditionEffect.Debuff, nameof(ConditionHelper.Debuffs))]
    public void TheListsHoldWhatEachKindSaysOfItself(ConditionEffect effect, string list)
    {
        ConditionType[] said = [.. ConditionKind.All.Where(kind => kind.Effect == effect).Select(kind => kind.Type)];
        IReadOnlyList<ConditionType> listed = effect == ConditionEffect.Buff ? ConditionHelper.Buffs : ConditionHelper.Debuffs;
        Assert.Multiple(() =>
        {
            Assert.That(said.Except(listed), Is.Empty, $"Their Effect is {effect}: add them to ConditionHelper.{list} as well");
            Assert.That(listed.Except(said), Is.Empty, $"ConditionHelper.{list} has them: let the Effect of their Kind be {effect}");
        });
    }
}
