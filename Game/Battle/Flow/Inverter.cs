namespace Game.Battle;

/// <summary>An inverter enters a battle as a copy of another ship, keeping its own levels, damage and charge.</summary>
internal static class Inverter
{
    /// <summary>Replaces the inverter at a position; the position stays empty when there is nothing to copy.</summary>
    public static void Transform(Player team, BattlePos position, Player opponent)
    {
        Unit inverter = team.GetUnitAt(position)!;
        team.RemoveUnit(position);

        List<IUnitInstance>? models = FindModels(inverter, team, opponent).Select(source => source.ToList())
            .FirstOrDefault(found => found.Count > 0);
        if (models == null)
            return;

        IUnitInstance model = models[RandomStatic.Next(models.Count)];
        IUnitInstance instance = inverter.Instance.CloneWithId(model.Id)!;
        instance.SkinIndex = model.SkinIndex;

        Unit copy = team.AddUnit(instance, position);
        copy.SetHealth01(inverter.NormalizedHealth);
        copy.SetShield01(inverter.NormalizedShield);
        copy.GetCharge(AbilityType.Active, 0)?.AddTime01(inverter.GetCharge(AbilityType.Active, 0)?.Progress01 ?? 0);
    }

    /// <summary>The sources of ships to copy, best first. Only a design of the inverter's own kind fits its instance.</summary>
    private static IEnumerable<IEnumerable<IUnitInstance>> FindModels(Unit inverter, Player team, Player opponent)
    {
        bool Fits(IUnitInstance model) => !IsInverter(model.BaseData) && model.BaseData?.GetType() == inverter.Data.GetType();

        yield return opponent.Units.Select(unit => unit.Instance).Where(Fits);

        if (!team.Units.All(unit => IsInverter(UnitDataBase.Get(unit.Instance.OriginalId))))
            yield return Player.Positions.Select(position => team.GetUnitAt(position)?.Instance).OfType<IUnitInstance>().Where(Fits);

        var owned = BattleHost.Current.OwnedHeroes.ToList();
        if (team.Side == BattleSide.Agressor)
            yield return owned.Where(hero => Fits(hero) && hero.BaseData is HeroData { MatchmackingReady: true });

        yield return HeroStorage.Instance.Items
            .Where(data => data.MatchmackingReady)
            .Select(data => owned.Find(hero => hero.Id == data.Id) ?? HeroInstance.Create(data.Id, 1)!)
            .Where(Fits);
    }

    private static bool IsInverter(UnitDataBase? data) => data == null || data.TagsEnum.Has(UnitTags.Type.Inverter);
}
