// Shell: the offer; there is none so far.
namespace Game.UI;

/// <summary>Offers the stars that an episode still lacks.</summary>
public sealed class CampaignProgressPurchaseWidget : Form
{
    public static bool TryDisplayContent(CampaignProgressPurchaseWidget widget, BattleResult? result, out int offerId)
    {
        offerId = -1;
        return false;
    }
}
