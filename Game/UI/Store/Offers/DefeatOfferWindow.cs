namespace Game.UI;

/// <summary>Offers a ship that would have helped, after a few defeats.</summary>
public sealed class DefeatOfferWindow : StarterOfferWindow
{
    [Serialize] private UIButton2 m_closeButton = null!;

    protected override void OnInit()
    {
        base.OnInit();
        m_closeButton.OnAction = Leave;
    }

    [Sample]
    private static void AfterTwoDefeats(DefeatOfferWindow window) => window.ShowSample(IAPStoreOfferType.DefeatOffer);
}
