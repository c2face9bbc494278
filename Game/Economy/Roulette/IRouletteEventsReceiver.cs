namespace Game.Economy;

/// <summary>Hears of each spin of a prize wheel.</summary>
public interface IRouletteEventsReceiver
{
    void BeginSpinEvent();

    void EndSpinEvent();
}

/// <summary>Changes what a spin has won.</summary>
public interface IRouletteRewardModifier
{
    bool Enabled { get; }

    void LoadConfig(RouletteConfig config);

    void ModifyRewards(List<RouletteReward> rewards);

    void UpdateTimer();
}

/// <summary>A pack that a spin has won, and by what it was multiplied.</summary>
public sealed class RouletteReward(SecureItemPack rewardItem) : IRewardWithMultiplier
{
    public SecureItemPack RewardItem { get; } = rewardItem;
    public int MultiplierToDisplay { get; set; } = 1;
}
