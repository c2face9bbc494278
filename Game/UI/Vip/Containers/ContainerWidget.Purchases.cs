namespace Game.UI;

// Every purchase in the hold runs here. The goods are in the inventory, and saved, before the lid moves.
public sealed partial class ContainerWidget
{
    private delegate bool Opening(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems);

    /// <summary>Not asked for again: who opens fifty at once has opened ten before.</summary>
    public void PurchaseLargePack()
    {
        SyncPriceBase price = Chests.GetCurrentLargePackPrice(Position);
        if (UIHelper.CheckPriceAndShowOffer(price))
            Run(price, Chests.GetCurrentLargePackPrice, Chests.PurchaseLargePack, PurchaseLargePack);
    }

    /// <summary>The player has earned it: nothing is asked, and nothing can be in its way any more.</summary>
    public void PurchaseAdsPack() =>
        DelegateTask.Run(PurchaseRoutine(Position, Open(Position, Chests.PurchaseAdsPack), isPack: true, isServerKnown: true));

    /// <summary>Asks before a currency is spent; anything else is agreed at once.</summary>
    private static void ConfirmPurchase(SyncPriceBase price, int chestsCount, Action onConfirmed)
    {
        if (price is ResourcePrice cost && CurrencyData.Get(CurrencyStorage.GetResourceId(cost.GetResource())) is { } currency)
            PaymentQuestion.Ask("Purchase_confirmation", onConfirmed, cost.Count, currency.Name, chestsCount, cost.GetPriceString());
        else
            onConfirmed();
    }

    private static Func<List<SecureItemPack>, List<SecureItemPack>,
        bool> Open(ContainerPosition position, Opening opening) => (items, bonusItems) =>
    {
        bool isOpened = opening(position, out List<SecureItemPack> found, bonusItems);
        items.AddRange(found);
        return isOpened;
    };

    private static int CostOf(SyncPriceBase price) => price is ResourcePrice cost ? cost.Count : 0;

    private void PurchaseOne()
    {
        SyncPriceBase price = Chests.GetCurrentPrice(Position);
        if (!UIHelper.CheckPriceAndShowOffer(price))
            return;

        ConfirmPurchase(price, 1, () =>
        {
            EventManager.SendNewPlayerAction("containers_purchase");
            Run(price, Chests.GetCurrentPrice, Chests.Purchase, PurchaseOne, isPack: false);
        });
    }

    private void PurchasePack()
    {
        SyncPriceBase price = Chests.GetCurrentNormalPackPrice(Position);
        if (!UIHelper.CheckPriceAndShowOffer(price))
            return;

        ConfirmPurchase(price, Chests.GetConfig(Position).PackCount, () =>
        {
            EventManager.SendNewPlayerAction("containers_purchase_pack");
            Run(price, Chests.GetCurrentNormalPackPrice, Chests.PurchaseNormalPack, PurchasePack);
        });
    }

    /// <param name="agreed">A discount may end before the server has answered; then the player is asked again.</param>
    private void Run(SyncPriceBase agreed, Func<ContainerPosition, SyncPriceBase> getPrice, Opening opening, Action askAgain,
        bool isPack = true)
    {
        ContainerPosition position = Position;
        DelegateTask.Run(PurchaseRoutine(position, Buy, isPack));

        bool Buy(List<SecureItemPack> items, List<SecureItemPack> bonusItems)
        {
            if (CostOf(getPrice(position)) <= CostOf(agreed))
                return Open(position, opening)(items, bonusItems);

            UpdateContent();
            askAgain();
            return false;
        }
    }

    /// <param name="isServerKnown">The server has answered a moment ago.</param>
    private IEnumerator PurchaseRoutine(
        ContainerPosition position, Func<List<SecureItemPack>, List<SecureItemPack>, bool> purchaseAction, bool isPack,
            bool isServerKnown = false)
    {
        if (position is ContainerPosition.Right or ContainerPosition.Event)
            UpdateBonusDescriptions(position);
        bool isFreePack = State.FreeCount > 0;
        if (!isServerKnown && !TutorialLogic.Current.IsStarted(TutorialType.FirstChest))
        {
            var ping = new PingRequest();
            yield return new SpinnerTask(ping);

            // Whoever has left the hold meanwhile would pay for a chest that he doesn't see.
            if (!ping.IsSuccess || transform.InParents<Window>(inactive: true) is not { obj.active: true })
                yield break;
        }

        // Nothing may wait between start and stop: another observer would drop what this one has kept.
        ShipCollectedWindow.StartObservingShipCollection(autoRun: false);
        try
        {
            List<SecureItemPack> items = [], bonusItems = [];
            if (purchaseAction(items, bonusItems))
            {
                AudioSource? audio = PlaySound();
                List<WindowTask> ships = ShipCollectedWindow.GetPendingTasks();
                ShipCollectedWindow.StopObservingShipCollection();
                OnPurchased?.Invoke(isPack, isFreePack, items, bonusItems, ships, audio);
            }
        }
        finally
        {
            ShipCollectedWindow.StopObservingShipCollection();
        }
    }

    private static AudioSource? PlaySound()
    {
        SoundManager sounds = SoundManager.Instance;
        return !sounds.Mute && SoundStorage.Instance.GetSoundData(SoundType.MtGame_ChestOpen)?.Load() is { IsValid: true } sound
            ? SoundManager.Play2DSound(sound.Clip, sound.Volume * sounds.Volume, sound.Rank)
            : null;
    }

    private void UpdateBonusDescriptions(ContainerPosition position)
    {
        ContainerConfig config = Chests.GetConfig(position);
        if (config.PremiumDropList.Count == 0)
            return;

        int index = config.GetShownPremiumStep(Chests.GetState(position, ignoreEvents: false).PurchaseCount);
        int milestone = config.PremiumDropList[index].MinPurchaces;
        m_singleBonusDescription.SetTextById("ContainerWindow_singleBonusDescription", milestone);
        m_itemPackBonusDescription.SetTextById("ContainerWindow_itemPackBonusDescription", milestone);
    }
}
