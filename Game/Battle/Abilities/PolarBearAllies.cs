namespace Game.Battle;

/// <summary>Beside a polar bear, the auto attacks of other snow ships carry the bear's freeze.</summary>
internal static class PolarBearAllies
{
    public static void AddFreeze(Unit caster, AbilityBase ability, HitTargets batch)
    {
        if (ability.Type != AbilityType.Auto || !caster.HasTag(UnitTags.Type.Snow) || caster.HasTag(UnitTags.Type.PolarBear))
            return;

        if (FindFreeze(caster) is { } freeze && FindTarget(caster) is { } target)
            batch.Add(freeze).Add(target);
    }

    private static AbilityAction? FindFreeze(Unit caster)
    {
        AutoAbility? attack = caster.Battlefield?.GetAllUnits(caster.Side)
            .FirstOrDefault(unit => unit.HasTag(UnitTags.Type.PolarBear))?.AutoAbility;
        return attack?.Id == caster.AutoAbility?.Id
            ? null
            : attack?.Data?.GetActionSequenceForCursor().Actions.FirstOrDefault(action => action.Adds(ConditionType.DamageDebuff));
    }

    /// <summary>The enemy in the caster's own lane comes first, except that the front shields the back.</summary>
    private static Cell? FindTarget(Unit caster)
    {
        BattlePos own = caster.Cell!.Position;
        BattlePos[] order =
            [own == BattlePos.Back ? BattlePos.Front : own, BattlePos.Front, BattlePos.Back, BattlePos.Left, BattlePos.Right];
        return order.Select(position => caster.Battlefield!.GetCell(caster.Side.Opposite(), position))
            .FirstOrDefault(cell => cell.IsLiving);
    }
}
