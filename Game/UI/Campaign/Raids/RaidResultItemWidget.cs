namespace Game.UI;

/// <summary>An item that a raid has brought, with what the player now holds of it. One number that stands for both is said once.</summary>
public sealed class RaidResultItemWidget : ItemWidget
{
    [Serialize] private UILabel m_countAndTotal = null!;

    public override void UpdateContent()
    {
        base.UpdateContent();
        if (ItemPack is not { } pack)
            return;

        int held = PlayerData.Current.Inventory.GetCount(pack.Id);
        m_countAndTotal.text = (pack.Count == held ? "" : $"{Figures.Grouped(pack.Count)}/") + Figures.Grouped(held);
    }
}
