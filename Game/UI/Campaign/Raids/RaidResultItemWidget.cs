namespace Game.UI;

/// <summary>An item that a raid has brought, with what the player now holds of it.</summary>
public sealed class RaidResultItemWidget : ItemWidget
{
    [Serialize] private UILabel m_countAndTotal = null!;

    public override void UpdateContent()
    {
        base.UpdateContent();
        if (ItemPack is { } pack)
            m_countAndTotal.text = $"{Figures.Grouped(pack.Count)}/{Figures.Grouped(PlayerData.Current.Inventory.GetCount(pack.Id))}";
    }
}
