namespace Game.UI.Vip;

/// <summary>A card of the VIP store. It carries all looks that a card can take, and shows the one that fits its gift.</summary>
public sealed class Item : Component
{
    private const float REFRESH_SECONDS = 1;

    [Serialize] private CardSettings _card = null!;
    [Serialize] private ShipSettings _ship = null!;
    [Serialize] private GoldSettings _gold = null!, _skin = null!;
    [Serialize] private SpecialPackSettings _specialPack = null!;

    private readonly List<SceneObject> m_emptyUnits = [];
    private SceneObject? m_pastEmpty;
    private SubCategory? m_parentSubCategory;
    private VipStoreData.Category.SubCategory.Gift? m_giftData;

    public bool IsHigh => m_giftData is { } gift && TakesTwoCells(gift);

    public IAPSlotBase? Slot => m_giftData is { } gift ? GeneralData.Current.IAPStore.GetSlotBySlotId(gift.SlotId) : null;

    private BaseSettings[] Looks => [_card, _ship, _gold, _skin, _specialPack];

    public static bool TakesTwoCells(VipStoreData.Category.SubCategory.Gift gift) =>
        gift.Award is VipStoreData.Category.SubCategory.Gift.AwardType.Subscribe or VipStoreData.Category.SubCategory.Gift.AwardType.Ship;

    public void Init(VipStoreData vipStoreData, SubCategory parentSubCategory, VipStoreData.Category.SubCategory.Gift giftData)
    {
        m_parentSubCategory = parentSubCategory;
        m_giftData = giftData;
        Array.ForEach(Looks, look => look.OnInit(this, vipStoreData, giftData));
        obj.SetActive(false);
    }

    public void OnUpdate()
    {
        foreach (BaseSettings look in Looks)
        {
            if (obj.activeSelf)
                look.OnUpdate();
        }
    }

    /// <summary>Takes the card and its cells out of the grid until the sub-tab is chosen again.</summary>
    public void Hide()
    {
        obj.SetActive(false);
        m_pastEmpty?.SetActive(false);
        m_emptyUnits.ForEach(unit => unit.SetActive(false));
        m_parentSubCategory?.Arrange();
    }

    public void AddEmptyUnits(SceneObject[] units) => m_emptyUnits.AddRange(units);

    public void SetPastEmptyUnit(SceneObject unit) => m_pastEmpty = unit;

    internal void SetGap(bool hasGap) => m_pastEmpty?.SetActive(hasGap);

    protected override void OnEnable()
    {
        StopRoutines();
        if (m_giftData is not null)
            StartRoutine(Updating());
    }

    private IEnumerator Updating()
    {
        while (obj.activeSelf)
        {
            yield return Wait.RealSeconds(REFRESH_SECONDS);
            OnUpdate();
        }
    }
}
