/*
 * Takes the player's taps on cards and on the refresh button through question, check and payment.
 * OnSlotClick, OnPromoSlotClick and AskToRefresh keep the shop and the goods as they were when the
 * question came up, and hand them to Buy, BuyPromo and Refresh; Unlock gets the shop and the slot.
 * These four run on agreement, stop if the shop has closed, check the price, and only then change
 * the shop's state. Afterwards they redraw what the purchase touched.
 */
namespace Game.UI;

// What the player can buy here. Each purchase is checked again when he agrees, since the shop may have new goods by then.
public partial class StoreWindow
{
    private static void PlaySound(SoundType sound) => SoundManager.Instance.PlaySoundOneShot(sound);

    private static void Tell(string key) => ModalWindowManager.Instance.AddModalTask<MessageWindow>(message => message.MessageKey = key);

    /// <summary>The question may have stood there until the shop closed.</summary>
    private static bool TellIfClosed(StoreState store)
    {
        // Returns true for a closed shop, after queueing the message, so that callers only have to
        // leave.
        if (!store.IsOpen)
            Tell("StoreWindow_Closed");
        return !store.IsOpen;
    }

    private void OnSlotClick(StoreRegularSlotWidget card)
    {
        PlaySound(SoundType.Common_DefaultClick);
        // Kept in a local, so the callbacks below act on the shop that was tapped even if
        // StoreState is set to another meanwhile.
        StoreState store = StoreState;
        if (store.GetSlotById(card.SlotId) is not { } slot || store.GetSlotState(slot.SlotId) is not { Item: { } item } goods)
            return;

        // The card's last drawn state decides. Purchased goods other than a skin match no case, so
        // a tap on them only makes the sound.
        switch (card.CurrentState)
        {
            case StoreRegularSlotWidget.State.Locked_ByVIP:
                ModalWindowManager.Instance.AddModalTask<VipLevelWindow>(
                    window => window.SetContent(VipLevelWindow.DescType.Store, PlayerData.Current.VIPLevel, slot.VIPLevel));
                break;
            case StoreRegularSlotWidget.State.Locked:
                PaymentQuestion.AskIfDear(slot.UnlockPrice!, () => Unlock(store, slot), "StoreWindow_Unlock_Confirmation");
                break;
            // A skin that is already bought leads to its ship in the hangar.
            case StoreRegularSlotWidget.State.Purchased when item.ItemData is HeroSkinData skin:
                GameStateTransitionTask.Start(GameState.Hangar, () => UICore.Instance.GetWindow<FleetWindow>().SelectShip(skin.HeroId));
                break;
            case StoreRegularSlotWidget.State.Available:
                ModalWindowManager.Instance.AddModalTask<StoreConfirmationWindow>(window =>
                {
                    // The same object goes to the window and to Buy, which later compares it by
                    // reference.
                    window.Slot = goods;
                    window.OnAccept = () => Buy(store, goods);
                });
                break;
        }
    }

    private void Unlock(StoreState store, StoreSlot slot)
    {
        // Each step runs only if the one before it succeeded: no unlocking without the price
        // check, no redraw without the unlocking.
        if (!TellIfClosed(store) && UIHelper.CheckPriceAndShowOffer(slot.UnlockPrice!) && store.UnlockSlot(slot.SlotId))
            UpdateContent();
    }

    private void Buy(StoreState store, StoreSlotState goods)
    {
        if (TellIfClosed(store))
            return;

        // Compares the object, not the slot id, since a refresh can put other goods under the same
        // id. If slot 3 was rolled anew while the question stood, the player sees the new goods
        // and pays nothing.
        if (!ReferenceEquals(store.GetSlotState(goods.SlotId), goods) || goods.Item is not { } item)
        {
            UpdateContent();
            return;
        }

        // In the shop for skin parts a whole skin may be on sale too. One that the player already
        // has is refused before any payment.
        if (store.StoreId == StoreState.s_skinPartStoreId && HeroSkinData.Exist(item.Id) && OneOffGoods.IsTaken(item.Id))
        {
            Tell("StoreSkins_AlreadyExist");
            return;
        }

        if (!UIHelper.CheckPriceAndShowOffer(item.Price) || !store.Purchase(goods.SlotId))
            return;

        // All active cards are drawn again, because a purchase can change the state of others,
        // such as parts of the same skin. UpdateContent of the window would not do: it draws each
        // card without the animation.
        foreach (StoreRegularSlotWidget card in m_slots.Where(card => card.obj.active))
            card.UpdateContent(isAnimated: card.SlotId == goods.SlotId);
        // The banner shows how much the player has of the shop's own currency, which the payment
        // may have changed.
        UpdateBanner();
        PlaySound(SoundType.MtGame_ShopPurchase);
    }

    private void OnPromoSlotClick()
    {
        PlaySound(SoundType.Common_DefaultClick);
        StoreState store = StoreState;
        StorePromoSlotState promo = m_promoSlot.CurrentState;
        // The list of goods serves as the mark by which BuyPromo recognises the offer.
        List<SecureItemPack> goods = promo.Items;
        new WindowTask<StoreConfirmationWindow>(window =>
        {
            window.PromoSlot = promo;
            window.OnAccept = () => BuyPromo(store, goods);
        }).Run();
    }

    private void BuyPromo(StoreState store, List<SecureItemPack> goods)
    {
        if (TellIfClosed(store))
            return;

        // Fetched again, so the price checked below is the current one.
        StorePromoSlotState promo = store.GetPromoSlot();
        // Another list means another offer: nothing is bought and the window shows what is there
        // now.
        if (!ReferenceEquals(promo.Items, goods))
        {
            UpdateContent();
            return;
        }

        if (!UIHelper.CheckPriceAndShowOffer(promo.Price))
            return;

        bool isBought = false;
        List<SecureItemPack>? items = null;
        // The purchase runs inside the observer, and the two locals carry its success and its
        // goods out of the lambda.
        int presented = ShipCollectedWindow.ObserveShipCollection(() => isBought = store.PurchasePromo(out items));
        if (!isBought)
        {
            Tell("purchase_not_enough_resources");
            return;
        }

        PlaySound(SoundType.MtGame_ShopPurchase);
        // The general notice appears only if the observer reports 0, so that goods already
        // presented are not announced twice.
        if (presented == 0)
            ModalWindowManager.Instance.AddModalTask(new PurchaseNotificationWindowTask(items!),
                ModalWindowManager.s_exceptBattlePredicate);
        UpdateContent();
    }

    private void AskToRefresh()
    {
        StoreState store = StoreState;
        ResourcePrice price = store.GetRefreshPrice();
        // The first slot's state stands for the whole shelf; it is null if there are no slots.
        StoreSlotState? old = store.Slots.FirstOrDefault();
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "StoreWindow_Refresh";
            dialog.OnAcceptClick = () => Refresh(store, old);
            // This is the price at the time of the question. Refresh asks for it again before the
            // check.
            dialog.SetParams(price.Count, $"[Symbol_{price.GetResource()}]");
        });
    }

    /// <param name="old">What the player wants to see replaced. By the time he agrees, new goods may have come for nothing.</param>
    private void Refresh(StoreState store, StoreSlotState? old)
    {
        // If the remembered goods are gone, the shelf has changed already, and the player is not
        // charged for another change.
        if (old is not null && !store.Slots.Contains(old))
            return;

        if (TellIfClosed(store) || !UIHelper.CheckPriceAndShowOffer(store.GetRefreshPrice()))
            return;

        store.PurchaseRefresh();
        // Brings in the new goods card by card, where UpdateContent would swap them all at once.
        StartRoutine(UpdateContentOnRefreshRoutine());
    }
}
