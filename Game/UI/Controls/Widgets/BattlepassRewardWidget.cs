namespace Game.UI;

/// <summary>
/// One reward, on the kind of card that suits it, with a marker on a ship, avatar or frame that the player doesn't own yet.
/// </summary>
public class BattlepassRewardWidget : Form
{
    [Serialize] private ItemWidget m_commonReward = null!, m_currencyReward = null!;
    [Serialize] private ShipWidget m_shipReward = null!;
    [Serialize] private Sprite? m_newItemLabel;

    /// <summary>One of its item cards has opened a preview, with this task.</summary>
    public Action<ItemWidget, WindowTask>? OnTooltipOpen { get; set; }

    public SecureItemPack? Data { get; private set; }

    /// <summary>An empty pack shows no card.</summary>
    public void UpdateContent(SecureItemPack reward)
    {
        Data = reward;
        ItemData? item = reward.Count > 0 ? ItemData.Get(reward.Id) : null;
        m_shipReward.obj.SetActive(item is HeroTicketData);
        m_currencyReward.obj.SetActive(item is CurrencyData);
        m_commonReward.obj.SetActive(item is not (null or HeroTicketData or CurrencyData));
        UIHelper.SetActiveIfNotNull(m_newItemLabel, IsNew(item));

        if (item is HeroTicketData ticket)
            m_shipReward.SetContent(HeroInstance.Create(ticket));
        else if (item is not null)
            (item is CurrencyData ? m_currencyReward : m_commonReward).SetContent(reward);
        if (item is AvatarData or FrameData)
            UIHelper.SetTextByIdIfNotNull(m_commonReward.CountLabel, item is AvatarData ? "PlayerProfileWindow_ChangeAvatar"
                : "Common_Frame");
    }

    protected override void OnInit()
    {
        m_commonReward.OnTooltipTaskOpen += task => OnTooltipOpen?.Invoke(m_commonReward, task);
        m_currencyReward.OnTooltipTaskOpen += task => OnTooltipOpen?.Invoke(m_currencyReward, task);
    }

    private static bool IsNew(ItemData? item) => item switch
    {
        HeroTicketData ticket => !PlayerData.Current.HeroCollection.Contains(ticket.HeroId),
        AvatarData avatar => !Avatars.IsAvailableAvatar(avatar),
        FrameData frame => !Frames.IsAvailableFrame(frame),
        _ => false,
    };
}
