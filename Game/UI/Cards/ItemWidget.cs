namespace Game.UI;

/// <summary>The card of an item and its count. A tap says what it is.</summary>
public partial class ItemWidget : Form
{
    // The side of the whole card; its parts are laid out inside. 0 keeps the template's.
    private static readonly Dictionary<Mode, int> s_sizes = new()
    {
        [Mode.DefaultNormal] = 128, [Mode.DefaultSmall] = 100, [Mode.DefaultBig] = 204, [Mode.ContainerNormal] = 128,
            [Mode.ContainerBig] = 204,
        [Mode.FriendsBig] = 130, [Mode.FriendsSmall] = 112, [Mode.DefaultExtraSmall] = 80,
    };

    [Serialize] private Mode m_mode;
    [Serialize] private Sprite? m_sprite;
    [Serialize] private UILabel? m_name;
    [Serialize] private UILabel? m_count;
    [Serialize] private UILabel? m_remark;

    /// <summary>A text that the count is put into.</summary>
    [Serialize] private string m_countLocKey = "";
    [Serialize] private Widget? m_frame;
    [Serialize] private Widget? m_background;
    [Serialize] private SceneObject? m_blueprintFrame;
    [Serialize] private Sprite? m_skinPartIcon;

    /// <summary>What a chest's reward lets grow.</summary>
    [Serialize] private SceneObject? m_scalableContainer;

    /// <summary>What is heard as the card is won, from the plainest thing to the rarest. One of them is switched on.</summary>
    [Serialize] private List<SceneObject> m_sounds = [];
    [Serialize] private Color m_blueprintColor = Color.white, m_goldColor = Color.white, m_plainGround = Color.white;

    public enum Mode
    {
        Other = 0, DefaultNormal = 1, DefaultSmall = 2, DefaultBig = 3, ContainerNormal = 4, ContainerBig = 5, Store = 6, FriendsBig = 7,
        FriendsSmall = 8, DefaultExtraSmall = 9,
    }

    public SecureItemPack? ItemPack { get; set; }
    public UILabel? CountLabel => m_count;

    /// <summary>What the page knows of this very card, such as what its item was paid for.</summary>
    public string Remark
    {
        get => m_remark?.text ?? "";
        set => m_remark?.text = value;
    }
    public Color FrameColor => m_frame?.color ?? Color.white;
    public BoxCollider BoxCollider => GetOrAdd<BoxCollider>();

    public ItemData? GetItemData() => ItemPack is null ? null : ItemHelper.GetCurrentItemData(ItemPack.Id);

    public void SetContent(int itemId, int count) => SetContent(new ItemPack(itemId, count));

    public virtual void SetContent(IItemPack itemPack)
    {
        ItemPack = new SecureItemPack(itemPack);
        UpdateContent();
    }

    /// <summary>For what is left to chance: the card then tells how many come at the least and at the most.</summary>
    public void ShowCount(int least, int most) =>
        ShowCount(least < most ? $"{Figures.Short(least)}–{Figures.Short(most)}" : Figures.Short(most));

    /// <summary>An item that nobody knows leaves its count on an empty card: this one may have shown another thing before.</summary>
    public virtual void UpdateContent()
    {
        if (ItemPack is not { } pack)
            return;

        ItemData? item = GetItemData();
        m_name?.text = item?.Name ?? "";
        ShowCount(Figures.Short(pack.Count));
        m_sprite.ShowIcon(IconOf(item));
        m_blueprintFrame?.SetActive(item is { IsBlueprint: true });
        m_skinPartIcon?.obj.SetActive(item is { IsSkinPart: true });

        Color? rarity = item switch
        {
            { IsBlueprint: true } => m_blueprintColor,
            EquipmentData { Rank: > EquipmentStorage.MIN_RANK } equipment => EquipmentStorage.Const.GetFrameColor(equipment.Rank),
            _ => item?.Id == CurrencyStorage.Const.GoldId ? m_goldColor : null,
        };
        m_frame?.color = rarity ?? EquipmentStorage.Const.GetFrameColor(EquipmentStorage.MIN_RANK);
        m_background?.color = rarity ?? m_plainGround;

        int worth = item is EquipmentData { Rank: var rank } ? (rank - 1) / 2 : item is CurrencyData or null ? 0 : m_sounds.Count - 1;
        for (int i = 0; i < m_sounds.Count; i++)
            m_sounds[i].SetActive(i == Math.Min(worth, m_sounds.Count - 1));

        // Such an item is a frame itself.
        m_frame?.enabled = item is not FrameData;
    }

    public void SetActiveBlueprint(bool active)
    {
        m_sprite?.obj.SetActive(active);
        m_name?.obj.SetActive(active);
    }

    public void SetScaleForContainer(float scale) => m_scalableContainer?.transform.localScale = new Vector3(scale, scale, 1);

    public void ResetScaleForContainer() => SetScaleForContainer(1);

    protected override void OnAwake()
    {
        if (s_sizes.TryGetValue(m_mode, out int size) && Get<Widget>() is { } card)
            (card.width, card.height) = (size, size);
        if (m_skinPartIcon is not null && BattleSettings.Instance.SkinPartIcon is { atlas: { } atlas } badge)
        {
            m_skinPartIcon.atlas = atlas;
            m_skinPartIcon.spriteName = badge.sprite;
        }
    }

    private static string? IconOf(ItemData? item)
    {
        switch (item)
        {
            case { IsBlueprint: true, AssociatedShip: { } ship }:
                return ship.Icon;
            case { IsBlueprint: true }:
                KzLog.Error($"Can't find hero data for {item.Icon} blueprint");
                return item.Icon;
            case { IsSkinPart: true } when string.IsNullOrWhiteSpace(item.Icon):
                return item.SkinIcon;
            default:
                return item?.Icon;
        }
    }

    private void ShowCount(string count) => m_count?.text = m_countLocKey == "" ? count : TextStorage.GetText(m_countLocKey, count);
}
