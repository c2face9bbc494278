namespace Game.UI;

/// <summary>A ship among the goods of an offer or a purchase.</summary>
public sealed class IAPStoreOfferShipWidget : ShipWidget
{
    /// <summary>Leads on to the next card.</summary>
    [Serialize] private SceneObject? m_plus;

    public void SetPlusEnabled(bool isShown) => m_plus?.SetActive(isShown);
}
