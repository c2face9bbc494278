/*
 * Gives the info texts of a store card their numbers while the expression evaluator works on them.
 * The gold and experience amounts are read from the slot state once, at construction, and GetVar
 * answers from these copies, so a changed state needs a new context.
 */
namespace Game.UI;

/// <summary>What the info lines of a pack can say: the amounts that the next purchase would bring.</summary>
public sealed class IAPStoreSlotInfoContext(IAPStoreRegularSlotState state) : IContext
{
    private readonly int m_baseGold = state.GetBaseGold();
    private readonly int m_bonusGold = state.GetBonusGold();
    private readonly int m_firstBonusGold = state.GetFirstBonusGold();
    private readonly int m_vipBonusGold = state.GetVIPBonusGold();
    private readonly int m_dailyGold = state.GetSubscriptionGold();
    private readonly int m_totalGold = state.GetTotalGold();
    private readonly int m_destroyerExp = state.GetDestroyerExp();

    /// <summary>Any other name stands for itself.</summary>
    public RpnOperand GetVar(string id) => id switch
    {
        "[base]" => new RpnOperand(m_baseGold),
        "[bonus]" => new RpnOperand(m_bonusGold),
        "[vipBonus]" => new RpnOperand(m_vipBonusGold),
        "[firstBonus]" => new RpnOperand(m_firstBonusGold),
        "[daily]" => new RpnOperand(m_dailyGold),
        "[total]" => new RpnOperand(m_totalGold),
        "[destroyer_base]" or "[destriper_base]" => new RpnOperand(m_destroyerExp),
        _ => new RpnOperand(id),
    };

    /// <summary>
    /// No function is known here, so a call of any name yields 0 whatever its arguments.
    /// </summary>
    public RpnOperand CallFunc(string id, RpnOperand[] args) => new(0);
}
