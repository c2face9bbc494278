/*
 * Tracks how far a ship is worn down and offers the salvo size, radius and resist of the matching
 * stage. The constructor works out all stages once, each tick picks the current one, and the
 * properties read from it.
 */
namespace Game.Battle;

/// <summary>Three stages, by the thirds of health and shield lost, each with its own salvo and damage resist.</summary>
public sealed class EnergyRecharge : ConditionBase
{
    public static readonly ConditionKind Kind = new(ConditionType.EnergyRecharge)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new EnergyRecharge(from.Caster, from.Whole, from.Duration, from.Ability),
        Sample = new(SampleAim.Self, 600, "1")
        {
            InScene = "sets the size of a grenade salvo, which only the scene has",
        },
    };

    private readonly Unit m_owner;
    private readonly AbilityBase m_ability;
    private readonly int m_dataId;
    private readonly Stage[] m_stages;

    public EnergyRecharge(Unit owner, int dataId, float duration, AbilityBase ability) : base(duration, ability.Type, ability.Index)
    {
        m_owner = owner;
        m_ability = ability;
        m_dataId = dataId;
        var data = AbilityStorage.Const.GetConditionData(dataId) as EnergyRechargeData;
        // m_owner and m_ability must be set before this, as ReadStage uses them. Without data,
        // each stage is one shot, radius 1 and no resist.
        m_stages = [.. Enumerable.Range(0, MaxStage + 1).Select(stage => data == null ? new Stage(1, 1, 0) : ReadStage(data, stage))];
    }

    public override ConditionType Type => ConditionType.EnergyRecharge;

    /// <summary>The index of the last stage.</summary>
    public int MaxStage => EnergyRechargeData.MaxStage - 1;
    /// <summary>
    /// Stays 0 until the first tick that may change it.
    /// </summary>
    public int CurrentStage { get; private set; }
    public bool IsLastStage => CurrentStage == MaxStage;
    public int ShotsCount => m_stages[CurrentStage].Shots;
    public float Radius => m_stages[CurrentStage].Radius;
    public int DamageResist => m_stages[CurrentStage].Resist;

    /// <summary>
    /// Borders fall to the worse stage: 0.7 gives 0, exactly 2/3 gives 1, and 1/3 or less gives 2.
    /// Healing leads back to a lower stage.
    /// </summary>
    public int GetStage() => m_owner.GetIntegrity() switch
    {
        > 2f / 3 => 0,
        > 1f / 3 => 1,
        _ => 2,
    };

    protected override ConditionBase Recreate() => new EnergyRecharge(m_owner, m_dataId, Duration, m_ability);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        // While passives are barred, the last stage is kept rather than reset.
        if (m_owner.CanUsePassiveAbility)
            CurrentStage = GetStage();
    }

    protected override bool IsCurrentBetter(ConditionBase other) => true;

    private Stage ReadStage(EnergyRechargeData data, int stage)
    {
        float resist = AbilityProcessor.GetResult(data.GetResist(stage), m_owner.Instance, m_ability);
        // Adding 0.5 before the cast rounds a positive resist: 12.4 gives 12, 12.5 gives 13.
        return new Stage(data.GetShots(stage), data.GetRadius(stage), (int)(resist + 0.5f));
    }

    private readonly record struct Stage(int Shots, float Radius, int Resist);
}
