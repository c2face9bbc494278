/*
 * Draws two kinds of card for the loot: packs already gathered, and the rate at which a reward
 * comes in. For a gathered pack, the data object settles label and colour once, in its
 * constructor, and the card only applies them. SetData builds on SetEffectData and adds the label.
 * The rate card works out its figures from the reward and the state on each call and stores
 * neither.
 */
namespace Game.UI;

/// <summary>What a card of the loot shows, and how it marks a patron's share.</summary>
public sealed class SpaceLootRewardItemData
{
    public SpaceLootRewardItemData(SecureItemPack itemPack) => ItemPack = itemPack;

    public SpaceLootRewardItemData(SecureItemPack itemPack, SpaceLootRewardType type, Color? overridenColor = null,
        string label = "") : this(itemPack)
    {
        bool isBonus = type == SpaceLootRewardType.BonusVipLevel;
        Type = type;
        // A label passed in wins. Otherwise a bonus pack takes the player's VIP level at this
        // moment, and a later level needs a new data object to show.
        LabelValue = label.Length > 0 ? label : isBonus ? TextStorage.GetText("SpaceLoot_Patron", PlayerData.Current.VIPLevel) : "";
        OverridenColor = overridenColor ?? (isBonus ? Color.red : null);
    }

    public SpaceLootRewardType Type { get; }
    public SecureItemPack ItemPack { get; }
    public string LabelValue { get; } = "";
    public Color? OverridenColor { get; }
}

/// <summary>A card of the loot that has been gathered.</summary>
public sealed class SpaceLootRewardItem : Form
{
    public static readonly Color DEFAULT_COLOR = Color.white;

    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;
    [Serialize] private SceneObject m_labelContainer = null!;
    [Serialize] private UILabel m_vipLabel = null!;
    [Serialize] private List<Sprite> m_itemsToColor = [];

    public SpaceLootRewardItemData? Data { get; private set; }

    public void SetData(SpaceLootRewardItemData data)
    {
        // This call hides the label container, so the label has to be set after it.
        SetEffectData(data);
        bool hasLabel = data.LabelValue.Length > 0;
        m_labelContainer.SetActive(hasLabel);
        m_vipLabel.text = data.LabelValue;
    }

    /// <summary>For a copy that flies away: it needs no label.</summary>
    public void SetEffectData(SpaceLootRewardItemData data)
    {
        Data = data;
        m_rewardWidget.UpdateContent(data.ItemPack);
        m_labelContainer.SetActive(false);
        // The colour is written without an override too, so that a card used again for another
        // pack loses its former tint.
        m_itemsToColor.ForEach(part => part.color = data.OverridenColor ?? DEFAULT_COLOR);
    }
}

/// <summary>How fast one thing is gathered.</summary>
public sealed class SpaceLootBaseElement : Form
{
    private const int SECONDS_PER_HOUR = 3600;

    [Serialize] private UILabel m_acquireSpeed = null!;
    [Serialize] private BattlepassRewardWidget m_item = null!;

    public void SetData(SpaceLootConfig.Reward reward, SpaceLootState state)
    {
        // Patrons get more of single items, but not of bundles.
        int count = reward.ItemData is { } item
            ? item.Count + SpaceLootState.GetBonusValueForItem(item.Count, state.CurrentModifier)
            : Math.Max(reward.ItemDataCount, 1);
        // With a count of 5 and 7200 seconds the label reads +5/ and then the text for 2 hours.
        string hours = TextStorage.GetText("Timer_Hours", reward.TransactionTimeInSeconds / SECONDS_PER_HOUR);
        m_acquireSpeed.text = $"+{Figures.Grouped(count)}/{hours}";
        m_item.UpdateContent(reward.ItemData ?? new SecureItemPack(reward.BundleDataId, 1));
    }
}
