// Shell: everything but what the design records use.
namespace Game.Battle;

/// <summary>A ship in a battle.</summary>
public abstract class Unit(IUnitInstance instance, UnitDataBase data)
{
    public IUnitInstance Instance => instance;
    public UnitDataBase Data => data;
    public ConditionManager Conditions { get; } = new();
    public BattleSide Side => BattleSide.Agressor;
    public int Level => 1;
    public long Health => 1;
    public long MaxHealth => 1;
    public bool IsDead => false;
    public long DamageReceived => 0;
    public long ShieldDamageReceived => 0;
    public bool CanUsePassiveAbility => true;
    public float ModelScale { get; set; } = 1;

    public void AddChargeTime01(AbilityType type, float value01) { }

    public virtual bool CanUseActiveAbility(int abilityIndex) => true;

    public int GetAbilityUseNumber(AbilityType type, int index) => 0;
}
