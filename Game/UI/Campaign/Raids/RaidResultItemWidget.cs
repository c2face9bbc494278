namespace Game.UI;

/// <summary>How much of an item a raid has brought, and what the player now holds of it.</summary>
public sealed class RaidResultItemWidget : ItemWidget
{
    [Serialize] private UILabel m_countAndTotal = null!;

    public override void UpdateContent()
    {
        base.UpdateContent();
        if (ItemPack is { } pack)
            m_countAndTotal.SetTextById("StoreConfirmationWindow_Inventory", PlayerData.Current.Inventory.GetCount(pack.Id));
    }
}
