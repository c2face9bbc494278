/*
 * Asks the store state for the slots that match Condition and deals them out to a fixed set of
 * cards. Condition has to be set before each opening, because hiding clears it.
 */
namespace Game.UI;

/// <summary>Offers the packs of what the player lacks just now.</summary>
public sealed class IAPContextPurchaseWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<IAPContextPurchaseWidget> m_slots = [];

    /// <summary>Which items to offer.</summary>
    public Predicate<int>? Condition { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Hide);
        OnBackgroundClick(Hide);
    }

    protected override void OnFill()
    {
        List<IAPStoreContextSlot> slots = IAPStoreState.Instance.GetContextSlots(Condition);
        foreach ((int index, IAPContextPurchaseWidget card) in m_slots.Index())
        {
            // With three cards and two slots the third card is switched off; slots beyond the last
            // card are left out.
            card.obj.SetActive(index < slots.Count);
            if (index < slots.Count)
                card.SetContent(slots[index]);
        }

        // The first slot alone decides the title, which stays empty when there is no slot or no
        // blueprint in it.
        HeroData? ship = slots is [{ Item.ItemData: { IsBlueprint: true } blueprint }, ..] ? blueprint.AssociatedShip : null;
        m_title.text = ship is null ? "" : TextStorage.GetText("IAPContextPurchaseWindow_Title", ship.Name);
    }

    protected override void OnAfterHide() => Condition = null;

    [Sample]
    private static void Blueprints(IAPContextPurchaseWindow window)
    {
        // Those of one ship, as the game offers them.
        HeroData? ship = null;
        window.Condition = id =>
            ItemData.Get(id) is CurrencyData { IsBlueprint: true, AssociatedShip: { } design } && (ship ??= design) == design;
    }
}
