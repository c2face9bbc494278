namespace Game.Economy;

/// <summary>An entry of a reward window.</summary>
public interface IRewardWithMultiplier
{
    SecureItemPack RewardItem { get; }
    int MultiplierToDisplay { get; }
}

/// <summary>A pack as an entry of a reward window.</summary>
public readonly record struct GenericReward(SecureItemPack RewardItem, int MultiplierToDisplay) : IRewardWithMultiplier;
