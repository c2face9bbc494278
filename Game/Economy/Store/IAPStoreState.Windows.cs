namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class IAPStoreState
{
    /// <summary>Shows the offer that the last pass has chosen.</summary>
    public TaskBase? OnShowPendingOffer()
    {
        IAPStoreOfferSlot? offer = m_offerToDisplay?.SlotData;
        m_offerToDisplay = null;
        TaskBase? task = offer?.OfferType switch
        {
            IAPStoreOfferType.Old =>
                new IAPStoreOpenTask { Action = window => (window.IsTriggered, window.SlotId) = (true, offer.SlotId) },
            IAPStoreOfferType.New =>
                new IAPStoreOpenNewTask { Action = window => (window.IsTriggered, window.SlotId) = (true, offer.SlotId) },
            IAPStoreOfferType.DefeatOffer =>
                new IAPStoreOpenDefeatOfferTask { Action = window => (window.IsTriggered, window.SlotId) = (true, offer.SlotId) },
            _ => null,
        };
        if (task == null)
            return null;

        task.TriggerSource = TaskBase.TriggerSourceType.System;
        return ModalWindowManager.Instance.AddModalTask(task, ModalWindowManager.s_exceptBattlePredicate);
    }
}
