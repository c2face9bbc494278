/*
 * Draws either an item pack or a custom reward; setting one clears the other. Items pass through
 * UpdateContent, which can be called again to redraw the held pack, while a custom reward is drawn
 * directly by its SetContent. SetRank and HideCount adjust what is already drawn, so they belong
 * after the content, and a later redraw may undo them. A click hands the card itself to the
 * listeners, who can read the pack from it.
 */
namespace Game.UI;

/// <summary>
/// The item card of the store's windows: picture, frame, count, and a ship's stars. It also shows rewards that are no items.
/// </summary>
public sealed class UGUIItemWidget : Form
{
    /// <summary>
    /// Equipment brings its own rank, everything else is drawn with PLAIN_RANK. NO_RANK switches a
    /// frame or ground off.
    /// </summary>
    private const int NO_RANK = -1, PLAIN_RANK = 1;

    [Serialize] private Widget? m_rectTransform;
    [Serialize] private CanvasButton? m_button;
    [Serialize] private Sprite? m_sprite;
    [Serialize] private Sprite? m_frame;
    [Serialize] private Sprite? m_background;
    [Serialize] private List<Sprite> m_rankStars = [];
    [Serialize] private SceneObject? m_rankRoot;
    [Serialize] private Label? m_count;
    [Serialize] private Sprite? m_blueprintBackground;
    [Serialize] private Sprite? m_skinPartIcon;

    public event Action<UGUIItemWidget>? OnClicked;

    public Widget? RectTransform => m_rectTransform ?? Get<Widget>();
    public SecureItemPack? ItemPack { get; private set; }
    public CustomRewardData? CustomRewardData { get; private set; }

    /// <summary>The ship that a blueprint builds, by the id of its ticket.</summary>
    public static bool TryGetShipIdFromBlueprint(int bpId, out int heroId)
    {
        HeroTicketData? ticket = FindTicket(bpId);
        // -1 goes with a false result.
        heroId = ticket?.Id ?? -1;
        return ticket is not null;
    }

    /// <summary>
    /// Goes from the blueprint to its ship and takes the first ticket for that ship. Null if the id
    /// is no blueprint, or has no ship or no ticket.
    /// </summary>
    public static HeroTicketData? FindTicket(int blueprintId) =>
        ItemData.Get(blueprintId) is { IsBlueprint: true, AssociatedShip: { } ship }
        ? HeroTicketStorage.Instance.Items.FirstOrDefault(ticket => ticket.HeroId == ship.Id)
        : null;

    public void SetContent(int itemId, int count) => SetContent(new ItemPack(itemId, count));

    public void SetContent(IItemPack itemPack)
    {
        ItemPack = new SecureItemPack(itemPack);
        CustomRewardData = null;
        UpdateContent();
    }

    public void SetContent(CustomRewardData customRewardData)
    {
        ItemPack = null;
        CustomRewardData = customRewardData;
        // The card may have shown a ticket or had its count hidden before.
        m_count?.obj.SetActive(true);
        m_count?.text = Figures.Grouped(customRewardData.Amount);
        m_blueprintBackground?.obj.SetActive(false);
        m_skinPartIcon?.obj.SetActive(false);
        SetGround(PLAIN_RANK);
        SetFrame(PLAIN_RANK);
        m_sprite.Show(customRewardData.Sprite);
        SetRank(0);
    }

    /// <param name="rank">The stars to show; 0 shows none.</param>
    public void SetRank(int rank)
    {
        m_rankRoot?.SetActive(rank > 0);
        // Rank 3 lights the stars at 0, 1 and 2 and darkens the rest; a rank above the number of
        // stars lights them all.
        for (int i = 0; i < m_rankStars.Count; i++)
            m_rankStars[i].obj.SetActive(i < rank);
    }

    public void HideCount() => m_count?.obj.SetActive(false);

    public ItemData? GetItemData() => ItemPack is { } pack ? ItemHelper.GetCurrentItemData(pack.Id) : null;

    public void UpdateContent()
    {
        // With a custom reward or an unknown item nothing is redrawn, and the card keeps its
        // former look.
        if (ItemPack is not { } pack || GetItemData() is not { } item)
            return;

        m_count?.obj.SetActive(item is not HeroTicketData);
        m_count?.text = Figures.Short(pack.Count);
        HeroTicketData? ticket = item.IsBlueprint ? FindTicket(item.Id) : null;
        m_skinPartIcon?.obj.SetActive(item.IsSkinPart);
        // A blueprint shows the picture of the ship's ticket, or its own when no ticket is found.
        m_sprite.Show(IconsData.GetSpriteById(ticket?.Id ?? item.Id));

        int rank = (item as EquipmentData)?.Rank ?? PLAIN_RANK;
        m_blueprintBackground?.obj.SetActive(item.IsBlueprint);
        SetGround(rank);
        // Blueprints and frame items go without a frame, though their ground is still drawn.
        SetFrame(item.IsBlueprint || item is FrameData ? NO_RANK : rank);

        // A skin's part belongs to a ship, too, but builds none.
        SetRank(item is HeroTicketData granted ? granted.Rank : item is { IsBlueprint: true, AssociatedShip: { } built } ? built.Rank : 0);
    }

    protected override void OnInit() => m_button?.clicked += () => OnClicked?.Invoke(this);

    private void SetGround(int rank)
    {
        SpriteAsset? ground = null;
        bool isKnown = rank != NO_RANK && IconsData.TryGetBackgroundByName(EquipmentStorage.Const.GetBackgroundSprite(rank), out ground);
        m_background?.obj.SetActive(isKnown);
        // Without a known ground this changes nothing: the old picture stays on the object just
        // switched off.
        m_background.ShowIfAny(ground);
    }

    private void SetFrame(int rank)
    {
        m_frame?.obj.SetActive(rank != NO_RANK);
        if (rank != NO_RANK)
            m_frame?.color = EquipmentStorage.Const.GetFrameColor(rank);
    }
}
