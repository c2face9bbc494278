/*
 * Shows one slot of a shop as locked, sold or available. Its owner sets StoreState and SlotId and
 * then calls UpdateContent, which looks up the slot and its goods, gets the state from StateOf and
 * switches the parts of the card to match. CurrentState keeps the result, and StoreWindow reads it
 * on a click to choose what happens. IsItemSold and StateOf are static and work without a card,
 * from the shop's state and the current player.
 */
namespace Game.UI;

/// <summary>One place on a shop's shelf, with what stands there until the next refresh.</summary>
public sealed class StoreRegularSlotWidget : StoreSlotWidgetBase
{
    private const float SOLD_SATURATION = 0.4f;

    private static readonly Color s_soldColor = new(210 / 255f, 210 / 255f, 210 / 255f);

    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private SceneObject m_lockWidget = null!;
    [Serialize] private PriceWidget m_lockPrice = null!;
    [Serialize] private UILabel m_lockText = null!;
    [Serialize] private SceneObject m_purchasedMark = null!;

    public enum State { Locked_ByVIP = 0, Locked = 1, Purchased = 2, Available = 3 }

    public State CurrentState { get; private set; }
    public int SlotId { get; set; }

    /// <summary>Sold from here, or something that one can have only once and has.</summary>
    public static bool IsItemSold(StoreSlotState? state)
    {
        // An empty slot, or goods without item data, count as not sold.
        if (state is not { Item: { ItemData: { } item } pack })
            return false;
        if (state.IsSold)
            return true;

        if (item.IsSkinPart)
        {
            // Parts are sold out once the player holds enough for the skin, or has the skin
            // itself. If it takes 30 parts, 29 leave the slot open and 30 close it.
            if (HeroSkinStorage.GetSkinDataBySkinPartId(pack.Id) is { } skin)
                return PlayerData.Current.Inventory.GetCount(pack.Id) >= skin.SkinRequiredBlueprints || OneOffGoods.IsTaken(skin.Id);
            KzLog.Error($"Can't get skin data for skin part item with id:{pack.Id}");
        }

        return OneOffGoods.IsTaken(pack.Id);
    }

    /// <summary>
    /// The order of the cases matters. Sold goods show as purchased even in a locked slot, and a
    /// missing VIP level comes before the lock that a price opens: with level 3 in a slot for level
    /// 5 the result is Locked_ByVIP, whether or not the slot was unlocked.
    /// </summary>
    internal static State StateOf(StoreState store, StoreSlot slot) => store.GetSlotState(slot.SlotId) switch
    {
        var state when IsItemSold(state) => State.Purchased,
        _ when PlayerData.Current.VIPLevel < slot.VIPLevel => State.Locked_ByVIP,
        _ when slot.IsLocked() && !store.IsSlotUnlocked(slot.SlotId) => State.Locked,
        _ => State.Available,
    };

    /// <param name="isAnimated">The player has just bought it.</param>
    public void UpdateContent(bool isAnimated)
    {
        // Without a slot or goods the card stays as it is, CurrentState included.
        if (StoreState.GetSlotById(SlotId) is not { } slot || StoreState.GetSlotState(SlotId)?.Item is not { } item)
            return;

        CurrentState = StateOf(StoreState, slot);
        m_item.SetContent(item);
        m_lockWidget.SetActive(CurrentState is State.Locked or State.Locked_ByVIP);
        m_lockPrice.obj.SetActive(CurrentState == State.Locked);
        m_lockText.obj.SetActive(CurrentState == State.Locked_ByVIP);
        // Stays on for sold goods, because the price widget then carries the word for purchased.
        m_price.obj.SetActive(CurrentState is State.Purchased or State.Available);
        m_purchasedMark.SetActive(CurrentState == State.Purchased);
        // Has to come before the switch, where a purchased card replaces the price with text.
        m_price.SetContent(item.Price);
        switch (CurrentState)
        {
            case State.Locked_ByVIP:
                m_lockText.SetTextById("Common_VIP", slot.VIPLevel);
                break;
            case State.Locked:
                m_lockPrice.SetContent(slot.UnlockPrice);
                break;
            case State.Purchased:
                m_price.Price = null;
                m_price.SetPriceString(TextStorage.GetText("StoreWindow_Purchased"));
                // A fresh purchase plays the animation; a card that was sold earlier goes straight
                // to its last frame.
                if (isAnimated)
                    PlayAnimation(Event.Custom11);
                else
                    SampleAnimation(Event.Custom11, SampleMethod.LastFrame);
                break;
        }

        // Both values are set in either case, so a card that gets new goods loses the dimmed look.
        bool isSold = CurrentState == State.Purchased;
        Saturate = isSold ? SOLD_SATURATION : 1;
        Color = isSold ? s_soldColor : Color.white;
    }
}
