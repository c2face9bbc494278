using System.Diagnostics.CodeAnalysis;

namespace Game.Battle;

/// <summary>One team of a battle: the attacking fleet or one defending wave, with up to four ships.</summary>
public sealed class Player(string name, BattleSide side, PlayerBuff? buff = null)
{
    public const int MaxUnits = 4;

    public static readonly Snapshot<BattlePos> Positions = [BattlePos.Front, BattlePos.Left, BattlePos.Right, BattlePos.Back];
    public static readonly IReadOnlyList<AbilityUseMode> AbilityUseModes = Enum.GetValues<AbilityUseMode>();
    public static readonly IReadOnlyList<AbilityType> AbilityTypes = Enum.GetValues<AbilityType>();

    private static readonly Logger s_log = LogManager.GetLogger(typeof(Player));
    private static readonly SeededRandom s_random = new("ArenaShuffle");

    private readonly Unit?[] m_units = new Unit?[MaxUnits];
    private readonly int[] m_abilityUseCounts = new int[AbilityUseModes.Count];
    private readonly List<(AbilityCharge Charge, UseAbility Use)> m_preparing = [];
    private bool m_timeStopped;

    /// <summary>Who started an active ability: the AI, or the player with one of two gestures.</summary>
    public enum AbilityUseMode { Auto = 0, Click = 1, Swipe = 2 }

    public string Name => name;
    public BattleSide Side => side;
    public PlayerBuff? Buff => buff;
    public IPlayerAi? Ai { get; private set; }
    public IBattleCursor? Cursor { get; private set; }

    /// <summary>The ships in the order in which they were added.</summary>
    public Snapshot<Unit> Units { get; private set; } = [];

    /// <summary>Null while the team is not on the battlefield.</summary>
    public BattleInstance? BattleInstance { get; private set; }

    public bool InBattle => BattleInstance != null;
    public BattleInstanceState BattleState => BattleInstance?.State ?? (BattleInstanceState)(-1);

    public bool AiEnabled => IsEnabled(RoundFeatures.AgressorAi, RoundFeatures.DefenderAi);
    public bool IsCritEnabled => IsEnabled(RoundFeatures.AgressorCrit, RoundFeatures.DefenderCrit);
    public bool IsDodgeEnabled => IsEnabled(RoundFeatures.AgressorDodge, RoundFeatures.DefenderDodge);

    public bool ChargePerDamageEnabled
    {
        get => IsEnabled(RoundFeatures.AgressorChargePerDamage, RoundFeatures.DefenderChargePerDamage);
        set => BattleInstance?.Round.SetEnabled(Own(RoundFeatures.AgressorChargePerDamage, RoundFeatures.DefenderChargePerDamage), value);
    }

    public uint DamageReceivedInLastRound { get; set; }
    public int UnitsKilledInLastRound { get; set; }

    /// <summary>The destroyer fights alone: every position answers it, and the position's number is its ability index.</summary>
    private bool IsDestroyerSide => side == BattleSide.Agressor && BattleInstance?.Type == BattleType.Destroyer;

    /// <summary>The four ability buttons of a destroyer stand for the four positions.</summary>
    public static bool GetDestroyerAbilityIndex(BattlePos position, out AbilityType abilityType, out int abilityIndex)
    {
        abilityType = AbilityType.Active;
        abilityIndex = ToAbilityIndex(position);
        return true;
    }

    public Unit AddUnit(IUnitInstance? unitInstance, BattlePos position)
    {
        bool isOccupied = GetUnitAt(position) != null;
        if (unitInstance == null || isOccupied)
            throw new ArgumentException($"unitInstance == null: {unitInstance == null}, m_units[(int)position] != null: {isOccupied}");

        Unit unit = BattleHost.Current.CreateUnit(unitInstance);
        Adopt(unit, position);
        return unit;
    }

    /// <summary>Takes in the ships of a fleet, each at its place there.</summary>
    public void AddFleet(HeroInstanceDeck fleet)
    {
        foreach (int place in fleet.FilledPlaces)
            AddUnit(fleet[place], (BattlePos)place);
    }

    /// <summary>Takes in an existing unit during a battle, after the battlefield has switched a position to it.</summary>
    public void AddUnit(Unit? unit, BattlePos position)
    {
        bool isOccupied = GetUnitAt(position) != null;
        if (!InBattle || unit == null || isOccupied)
            throw new ArgumentException(
                $"!InBattle: {!InBattle}, unit == null: {unit == null}, m_units[(int)position] != null: {isOccupied}");

        Adopt(unit, position);
    }

    /// <summary>Gives every ship a share of its active ability's charge before the battle.</summary>
    public void Precharge(float share01)
    {
        foreach (Unit unit in Units)
            unit.AddChargeTime01(AbilityType.Active, Math.Clamp(share01, 0, 1));
    }

    public void RemoveUnit(BattlePos position)
    {
        if (GetUnitAt(position) is not { } unit)
            return;

        // In battle the unit stays in its ring as a form of this side.
        if (!InBattle)
            unit.SetPlayer(null);

        m_units[(int)position] = null;
        Units = new(Units.Where(other => other != unit));
        Unsubscribe(unit);
    }

    /// <summary>The unit that answers for a position.</summary>
    public Unit? GetUnit(BattlePos position) => IsDestroyerSide ? GetDestroyerUnit() : GetUnitAt(position);

    /// <summary>The unit that stands at a position, in a destroyer battle too.</summary>
    public Unit? GetUnitAt(BattlePos position) => m_units[(int)position];

    public Unit? GetDestroyerUnit() => Array.Find(m_units, unit => unit != null && unit.HasTag(UnitTags.Type.Destroyer));

    public bool HasAliveUnits() => Array.Exists(m_units, unit => unit is { IsDead: false });

    public BattleModifiers? GetBattleModifiers() => BattleInstance?.Modifiers[(int)side];

    public ExpressionParams.Mode GetExpressionParamsMode() =>
        BattleInstance?.ExpressionParamsModes[(int)side] ?? ExpressionParams.Mode.Normal;

    public int GetAbilityUseCount(AbilityUseMode useMode) => m_abilityUseCounts[(int)useMode];

    public bool CanUseAbility(BattlePos position, int abilityIndex = 0) =>
        BattleInstance?.Round.State == RoundState.Run
        && GetUnit(position) is { } unit
        && unit.CanUseActiveAbility(IsDestroyerSide ? ToAbilityIndex(position) : abilityIndex);

    /// <summary>Uses an active ability and counts the use for its mode.</summary>
    public void UseAbility(BattlePos position, AbilityUseMode useMode, bool withPrepare = true, int abilityIndex = 0)
    {
        UseAbility(position, withPrepare, abilityIndex);
        m_abilityUseCounts[(int)useMode]++;
    }

    /// <summary>Uses an active ability, with <paramref name="withPrepare"/> as soon as the ship reports that it is ready.</summary>
    public void UseAbility(BattlePos position, bool withPrepare, int abilityIndex)
    {
        if (GetUnit(position) is not { } unit || BattleInstance is not { } battle)
            throw new ArgumentException($"{name} has no ship in battle at {position}");

        if (IsDestroyerSide)
            abilityIndex = ToAbilityIndex(position);

        ActiveAbility ability = unit.ActiveAbilities[abilityIndex];
        AbilityCharge charge = unit.GetCharges(AbilityType.Active)[abilityIndex];
        s_log.Info($"{unit.Name} uses active ability {ability.IData?.Name}");

        charge.State = withPrepare ? AbilityChargeState.Preparing : AbilityChargeState.Activated;
        var use = new UseAbility(battle.Round, unit, ability, abilityIndex);
        if (!withPrepare)
        {
            battle.PushAction(use);
            return;
        }

        // A preparation that a stun broke off must not come back to life with this one.
        m_preparing.RemoveAll(waiting => waiting.Charge == charge);
        m_preparing.Add((charge, use));
        unit.PrepareAbility(LaunchPrepared, abilityIndex);
    }

    public bool TryGetCursorPosition(out Vector3 position)
    {
        Vector3? aim = Cursor?.AimedPosition;
        position = aim ?? Vector3.zero;
        return aim != null;
    }

    public bool TryGetCursorTarget([NotNullWhen(true)] out Unit? ship)
    {
        ship = Cursor?.AimedUnit;
        return ship != null;
    }

    public void OnEnterBattle(BattleInstance instance)
    {
        if (InBattle)
            throw new ArgumentException($"{name} is already in a battle");

        BattleInstance = instance;
        Ai = IsDestroyerSide ? new DestroyerAi(this) : new PlayerAi(this);
        if (instance.Type == BattleType.Arena && BattleHost.Current.IsArenaShuffled(side))
            Shuffle();

        foreach (BattlePos position in Positions)
            Deploy(position, instance);

        Cursor = BattleHost.Current.CreateCursor(this);
        if (Cursor != null)
        {
            Cursor.OnCursorShow += OnCursorShow;
            Cursor.OnCursorHide += OnCursorHide;
        }

        Array.Clear(m_abilityUseCounts);
    }

    public void OnRoundBegin()
    {
        UnitsKilledInLastRound = 0;
        foreach (Unit unit in Units)
            unit.OnRoundBegin();
    }

    public void OnRoundEnd()
    {
        m_preparing.Clear();
        double damage = 0;
        foreach (Unit unit in Units)
        {
            damage += (double)unit.DamageReceived + unit.ShieldDamageReceived;
            unit.StopAbilityPreparation();
            unit.RefundActivatedCharges();
            unit.OnRoundEnd();

            // The shield that would have ended this protection is dropped with the other actions.
            unit.Auras.ProtectOwnerFromDying = false;
        }

        DamageReceivedInLastRound = uint.CreateSaturating(damage);
        Cursor?.Hide();
    }

    /// <summary>Leaves the battlefield. The ships stay listed, since results and statistics read them.</summary>
    public void OnExitBattle()
    {
        if (BattleInstance == null)
            return;

        foreach (Unit unit in Units)
            Unsubscribe(unit);

        BattleInstance.Battlefield.Clear(side);
        BattleInstance = null;
        Ai = null;
        if (Cursor == null)
            return;

        OnCursorHide();
        Cursor.OnCursorShow -= OnCursorShow;
        Cursor.OnCursorHide -= OnCursorHide;
        Cursor.Dispose();
        Cursor = null;
    }

    /// <summary>A team of new ships with the same charges. Crew, buff and power scale stay shared with the original.</summary>
    public Player Clone()
    {
        var clone = new Player(name, side, buff);
        foreach (BattlePos position in Positions)
        {
            if (GetUnitAt(position) is not { } source)
                continue;

            IUnitInstance instance = source.Instance.Clone();
            if (instance is HeroInstance hero)
                hero.Buff = buff;

            Unit unit = clone.AddUnit(instance, position);
            unit.ModelScale = source.ModelScale;
            unit.CopyChargesFrom(source);
        }

        return clone;
    }

    private static int ToAbilityIndex(BattlePos position) => (uint)position < MaxUnits ? (int)position : -1;

    private RoundFeatures Own(RoundFeatures ofAgressor, RoundFeatures ofDefender) => side == BattleSide.Agressor ? ofAgressor : ofDefender;

    private bool IsEnabled(RoundFeatures ofAgressor, RoundFeatures ofDefender) =>
        BattleInstance != null && BattleInstance.Round.IsEnabled(Own(ofAgressor, ofDefender));

    private void Adopt(Unit unit, BattlePos position)
    {
        unit.SetPlayer(this);
        m_units[(int)position] = unit;
        Units = new(Units.Append(unit));
        unit.Killed += OnUnitKilled;
        unit.Conditions.Added += OnConditionAdded;
    }

    private void Unsubscribe(Unit unit)
    {
        unit.Killed -= OnUnitKilled;
        unit.Conditions.Added -= OnConditionAdded;
    }

    private void Shuffle()
    {
        List<Unit?> rest = [.. m_units];
        for (int i = 0; i < MaxUnits; i++)
        {
            int drawn = s_random.Next(rest.Count);
            m_units[i] = rest[drawn];
            rest.RemoveAt(drawn);
        }
    }

    private void Deploy(BattlePos position, BattleInstance battle)
    {
        if (GetUnitAt(position)?.HasTag(UnitTags.Type.Inverter) == true)
            Inverter.Transform(this, position, battle.GetPlayer(side.Opposite()));

        if (GetUnitAt(position) is not { } unit)
            return;

        battle.Battlefield.AddUnit(unit, position);
        foreach (int formId in unit.Data.Forms)
        {
            var module = new ProtectionModule(MobStorage.Const.ProtectionModuleId, null, 1, 1);
            var instance = MobInstance.Create(
                formId, unit.Level, unit.Instance.Rank, unit.Data.RankUpgradeLevel, module, unit.Instance.PowerScaleInfo);
            if (instance == null)
                continue;

            Unit form = BattleHost.Current.CreateUnit(instance);
            form.SetPlayer(this);
            battle.Battlefield.AddUnitForm(form, position);
        }
    }

    /// <summary>The first ship that is ready starts every ability that is waiting, in the order they were asked for.</summary>
    private void LaunchPrepared()
    {
        foreach ((AbilityCharge charge, Battle.UseAbility use) in m_preparing)
        {
            if (charge.State != AbilityChargeState.Preparing)
                continue;

            charge.State = AbilityChargeState.Activated;
            BattleInstance?.PushAction(use);
        }

        m_preparing.Clear();
    }

    private void OnUnitKilled(Unit unit, DamageOut damageOut)
    {
        if (BattleInstance is not { } battle)
            return;

        UnitsKilledInLastRound++;
        if (battle.Round.IsOver())
            return;

        battle.Round.Events.OnDeath(unit);
        if (damageOut.In.Caster is { } killer)
            battle.Round.Events.OnKill(killer, unit);

        // The ship that died may have been the one for which the scene was dimmed and slowed.
        if (Cursor?.IsAiming != true && !battle.Battlefield.GetAliveUnits(side).Any(other => other.IsCasting))
        {
            BattleHost.Current.SphereFadeIn();
            OnCursorHide();
        }
    }

    private void OnConditionAdded(Unit target, Unit caster, ConditionType type, UnitActionCause cause)
    {
        if (BattleInstance is { Round: var round } && !round.IsOver())
            round.Events.OnConditionAdded(target, type, cause);
    }

    private void OnCursorShow()
    {
        if (m_timeStopped || AiEnabled)
            return;

        m_timeStopped = true;
        BattleHost.Current.StopTime();
    }

    private void OnCursorHide()
    {
        if (!m_timeStopped)
            return;

        m_timeStopped = false;
        BattleHost.Current.RestoreTime();
    }
}
