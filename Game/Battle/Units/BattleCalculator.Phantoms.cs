namespace Game.Battle;

// A fallen ally rises as a phantom: the executor kind is a copy of its caster, the frakir kind the fallen ship rebuilt.
public static partial class BattleCalculator
{
    /// <summary>Seconds for which nothing can touch a new phantom.</summary>
    private const float GRACE_TIME = 0.5f;

    /// <summary>A dead caster raises only itself, and only while it is the side's single loss.</summary>
    public static bool CanSpawnPhantoms(Unit caster, IEnumerable<Unit> units) =>
        !caster.IsDead || units.All(unit => (unit == caster || !unit.IsDead) && !unit.Instance.IsPhantom);

    /// <summary>Builds the tables that frakir phantoms are fitted with, so that the first one does not stall a frame.</summary>
    internal static void PreparePhantoms(IEnumerable<Unit> units)
    {
        static bool RaisesFrakirs(Unit unit) => unit.ActiveAbilities.Concat<AbilityBase>(unit.PassiveAbilities)
            .SelectMany(ability => ability.IData!.ActionSequences)
            .Any(sequence => sequence.Actions.Any(action => action.Type == ActionType.SpawnFrakirPhantoms));

        if (units.Any(RaisesFrakirs))
            GetGenerator();
    }

    private static void ProcessSpawnExecutorPhantoms(AbilityEffect effect)
    {
        Unit caster = effect.Caster;
        if (effect.Find(part => part.SpawnExecutorPhantoms) is not { } order || FindFallen(caster) is not { } fallen)
            return;

        // The two kinds exclude each other on one side.
        if (caster.Battlefield!.GetAllUnits(caster.Side).Any(unit => !unit.Instance.IsPhantom && unit.HasTag(UnitTags.Type.Frakir)))
            return;

        IUnitInstance? instance = caster.Instance.CloneWithId(caster.Instance.ExecutorPhantomId, fallen.Instance.OriginalId);
        if (instance?.BaseData == null)
            throw new ArgumentException($"The phantom {caster.Instance.ExecutorPhantomId} has no design record of its caster's kind");

        instance.IsExecutorPhantom = true;
        if (instance is HeroInstance hero)
        {
            // The buff is shared with the whole fleet and, in the arena, with the saved record.
            hero.Buff = hero.Buff?.Clone() ?? new PlayerBuff();
            hero.Buff.HealthBuff = order.ExecutorPhantomHealthCoeff;
            hero.Buff.ShieldBuff = order.ExecutorPhantomShieldCoeff;
        }

        BattleHost.Current.ShowEffect(SpawnPhantom(caster, fallen, instance), BattleEffect.ExecutorPhantomSpawn);
        BattleHost.Current.ShowEffect(caster, BattleEffect.ExecutorPassive);
    }

    private static void ProcessSpawnFrakirPhantoms(AbilityEffect effect)
    {
        Unit caster = effect.Caster;
        if (effect.Find(part => part.SpawnFrakirPhantoms) is not { } order || FindFallen(caster) is not { } fallen)
            return;

        var info = new UnitInfo { Id = fallen.Instance.Id };
        GetGenerator().SetTargetPower(info, order.FrakirPhantomPowerCoeff * caster.Instance.Power, false);
        if (UnitInstanceBase.Create(info) is not { } instance)
            return;

        if (instance is HeroInstance && caster.Instance is HeroInstance leader)
            instance =
                Equip((HeroInstance)instance.CloneWithId(info.Id, fallen.Instance.OriginalId)!, leader, order.FrakirPhantomPowerCoeff);

        instance.IsFrakirPhantom = true;
        Unit phantom = SpawnPhantom(caster, fallen, instance);
        BattleHost.Current.ShowEffect(caster, BattleEffect.FrakirPassive);
        BattleHost.Current.ShowEffect(phantom, BattleEffect.FrakirPhantom);
    }

    private static HeroGenerator GetGenerator() => HeroGenerator.GetHeroGenerator(HeroStorage.Const.MaxLevel);

    private static Unit? FindFallen(Unit caster) =>
        caster is { Player: not null, Battlefield: { } field } && CanSpawnPhantoms(caster, field.GetAllUnits(caster.Side))
            ? field.GetAllUnits(caster.Side).FirstOrDefault(unit => unit.IsDead && !unit.Instance.IsPhantom)
            : null;

    /// <summary>Gives a phantom its caster's buff and a weaker copy of the crew.</summary>
    private static HeroInstance Equip(HeroInstance phantom, HeroInstance leader, float coefficient)
    {
        phantom.Buff = leader.Buff;
        if (leader.Crew == null)
            return phantom;

        phantom.Crew = new Crew { Members = leader.Crew.Members };
        phantom.Crew.UpdateCrewBuff();
        BuffCrew(phantom.Crew, coefficient);
        return phantom;
    }

    private static void BuffCrew(Crew crew, float coefficient)
    {
        PlayerBuff buff = crew.CrewBuff!;
        buff.ActiveBuff *= coefficient;
        buff.HealthBuff *= coefficient;
        buff.PassiveBuff *= coefficient;
        buff.ShieldBuff *= coefficient;
        buff.CritChanceBuff *= coefficient;
        buff.DamageResistBuff *= coefficient;
        buff.DodgeChanceBuff *= coefficient;
        buff.Percent = (int)(buff.Percent * coefficient);
    }

    private static Unit SpawnPhantom(Unit caster, Unit fallen, IUnitInstance instance)
    {
        BattlePos position = fallen.Cell!.Position;
        instance.DeadOriginalUnit = fallen;
        instance.SkinIndex = fallen.Instance.SkinIndex;
        caster.Battlefield!.ReplaceUnit(instance, caster.Player, position);

        // Result windows find the fallen ship's record at its place; the caster gets the credit for the phantom.
        Unit phantom = caster.Player!.GetUnitAt(position)!;
        phantom.SetStats(fallen.Stats);
        phantom.SetStatsProxy(caster.Stats);

        var grace = new Invulnerability(GRACE_TIME, AbilityType.Passive, 0)
        {
            AllowNewConditions = false,
            NoVisualEffect = true,
            NoCombatText = true,
        };
        phantom.Conditions.Add(new ConditionIn(grace, caster, phantom, UnitActionCause.PassiveAbility));
        return phantom;
    }
}
