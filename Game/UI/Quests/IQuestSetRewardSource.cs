namespace Game.UI;

/// <summary>A page of quest chains, to which their rows hand the claims.</summary>
public interface IQuestSetRewardSource
{
    void ClaimReward(int setId, int chainId);
}
