namespace Game.Battle;

/// <summary>What is paid for taking a titan's health across a quarter of its maximum, and for the last hit.</summary>
public interface ITitanDamageRewards
{
    List<SecureItemPack> RewardLastHit { get; }
    List<SecureItemPack> Reward25 { get; }
    List<SecureItemPack> Reward50 { get; }
    List<SecureItemPack> Reward75 { get; }
}

/// <summary>The reward of a titan battle. Its lists are null until the damage has been judged.</summary>
public sealed class TitanBattleReward : BattleReward
{
    public List<SecureItemPack>? RewardLastHit { get; private set; }
    public List<SecureItemPack>? Reward25 { get; private set; }
    public List<SecureItemPack>? Reward50 { get; private set; }
    public List<SecureItemPack>? Reward75 { get; private set; }

    /// <summary>One battle may cross several marks, and earns each.</summary>
    public void AddDamageRewards(Unit titan, ITitanDamageRewards config)
    {
        var damage = new TitanDamage(titan);
        AddItems(RewardLastHit = damage.IsLastHit ? config.RewardLastHit : []);
        AddItems(Reward75 = damage.Is75Hit ? config.Reward75 : []);
        AddItems(Reward50 = damage.Is50Hit ? config.Reward50 : []);
        AddItems(Reward25 = damage.Is25Hit ? config.Reward25 : []);
    }

    /// <summary>The titan after a battle: the health it has left, and the damage it took.</summary>
    public readonly record struct TitanDamage(long Health, long Damage, long MaxHealth)
    {
        public TitanDamage(Unit unit) : this(unit.Health, unit.DamageReceived, unit.MaxHealth)
        {
        }

        public long PrevHealth => Math.Min(Health + Damage, MaxHealth);
        public bool IsLastHit => PrevHealth >= 1 && Health < 1;
        public bool Is25Hit => Check(MaxHealth / 4);
        public bool Is50Hit => Check(MaxHealth / 2);
        public bool Is75Hit => Check(MaxHealth / 4 * 3);

        /// <summary>Whether this battle took the health down to the mark or across it.</summary>
        public bool Check(long mark) => mark < PrevHealth && mark >= Health;
    }
}
