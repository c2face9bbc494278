namespace Game.Data;

/// <summary>What sets a passive ability off. With <see cref="None"/> it fires whenever it is charged.</summary>
public enum UnitEventType { None = 0, CanStealBuff = 10, Death = 25, Kill = 30, Freeze = 35, AutoAbility = 90, ActiveAbility = 100 }

/// <summary>Whose events count, seen from the ability's owner.</summary>
public enum UnitEventSide { Ally = 0, Enemy = 1, AllyOrEnemy = 2, Self = 3, SelfOrAlly = 4 }

/// <summary>An ability that fires by itself, on its timer or on an event of the battle.</summary>
public sealed class PassiveAbilityData : IStorageData, IAbilityData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private string m_icon = "";
    [Serialize] private PassiveAbilityTags m_tags = new();
    [Member(3)] private float m_chargeTime;
    [Member(4)] private List<AbilityActionSequence> m_actionSequences = [new()];
    [Member(5)] private ActionSpace m_actionSpace;
    [Member(7)] private UnitEventType m_eventType;
    [Member(8)] private UnitEventSide m_eventSide = UnitEventSide.Self;
    [Member(9)] private HeroRoleFilter m_eventRoleFilter = new();
    [Member(10)] private int m_maxCharges; // below 1: no limit
    [Member(11)] private bool m_resetCharges; // at the start of each round
    [Member(12)] private bool m_persistent; // works even while the unit's passives are restricted
    [Member(13)] private float m_firstChargeTime;
    [Serialize] private List<AbilityExpression> m_expressions = [];
    [Serialize] private int m_targetChargePercent = 100;

    public int Id => m_id;
    public string Icon => m_icon;
    public PassiveAbilityTags Tags => m_tags;
    public IReadOnlyList<AbilityActionSequence> ActionSequences => m_actionSequences;
    public ActionSpace ActionSpace => m_actionSpace;
    public UnitEventType EventType => m_eventType;
    public UnitEventSide EventSide => m_eventSide;
    public HeroRoleFilter EventRoleFilter => m_eventRoleFilter;
    public int MaxCharges => m_maxCharges;
    public bool ResetCharges => m_resetCharges;
    public bool Persistent => m_persistent;
    public float FirstChargeTime => m_firstChargeTime;
    public List<AbilityExpression> Expressions => m_expressions;
    public float ChargeTimeCoefficient { get; set; } = 1;
    public float ChargeTime => m_chargeTime * ChargeTimeCoefficient;
    public float TargetChargeModifier => m_targetChargePercent / 100f;
    public string Name => TextStorage.PassiveAbilities.Item(m_id).Name;
    public string Desc => TextStorage.PassiveAbilities.Item(m_id).Desc;
    public string HangarDesc => TextStorage.PassiveAbilities.Item(m_id).HangarDesc;

    public static PassiveAbilityData? Get(int id) => PassiveAbilityStorage.Instance.Get(id);

    public static bool Exist(int id) => PassiveAbilityStorage.Instance.Contains(id);
}
