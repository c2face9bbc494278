namespace Game.UI;

/// <summary>A trophy of a challenge. Some only drop for VIP players, and are grey for others.</summary>
public sealed class ChallengeRewardItemWidget : ItemWidget
{
    private static readonly Color s_locked = new Color32(160, 160, 160, 255);

    [Serialize] private UILabel m_vipLevel = null!;

    public void SetContent(IItemPack item, int vipLevel)
    {
        m_vipLevel.transform.parent!.obj.SetActive(vipLevel >= 1);
        m_vipLevel.text = Figures.Text($"VIP{vipLevel}");
        (Color, Saturate) = PlayerData.Current.VIPLevel < vipLevel ? (s_locked, 0) : (Color.white, 1);
        SetContent(item);
    }
}
