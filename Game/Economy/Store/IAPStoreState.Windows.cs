namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class IAPStoreState
{
    /// <summary>Shows the offer that the last pass has chosen.</summary>
    public TaskBase? OnShowPendingOffer()
    {
        IAPStoreOfferSlot? offer = m_offerToDisplay?.SlotData;
        m_offerToDisplay = null;
        if (offer is not { OfferType: IAPStoreOfferType.Old or IAPStoreOfferType.New or IAPStoreOfferType.DefeatOffer })
            return null;

        TaskBase task = OfferPage.CreateTask(offer, isTriggered: true);
        task.TriggerSource = TaskBase.TriggerSourceType.System;
        return ModalWindowManager.Instance.AddModalTask(task, ModalWindowManager.s_exceptBattlePredicate);
    }
}
