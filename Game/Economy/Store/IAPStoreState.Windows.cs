// Shell: the tasks that open the offers' windows.
namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class IAPStoreState
{
    /// <summary>Shows the offer that the last pass has chosen.</summary>
    public TaskBase? OnShowPendingOffer()
    {
        m_offerToDisplay = null;
        return null;
    }
}
