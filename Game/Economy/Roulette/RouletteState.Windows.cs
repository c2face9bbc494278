// Shell: the windows themselves.
namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class RouletteState
{
    /// <summary>Offers what a spin costs to a player who has too little of it.</summary>
    public void ShowBuySpinResourceOffer()
    {
    }

    /// <summary>Shows what several spins have won. The player has it already.</summary>
    private static void ShowRewards(List<IRewardWithMultiplier> rewards)
    {
    }
}
