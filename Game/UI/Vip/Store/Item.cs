namespace Game.UI.Vip;

/// <summary>A card of the VIP store, in the look that suits its gift.</summary>
public sealed class Item : Component
{
    private const float REFRESH_SECONDS = 1;

    private readonly List<SceneObject> m_emptyUnits = [];
    private BaseSettings? m_look;
    private SceneObject? m_pastEmpty;
    private SubCategory? m_parentSubCategory;
    private VipStoreData.Category.SubCategory.Gift? m_giftData;

    public bool IsHigh => m_giftData is { } gift && TakesTwoCells(gift);

    public IAPSlotBase? Slot => m_giftData is { } gift ? GeneralData.Current.IAPStore.GetSlotBySlotId(gift.SlotId) : null;

    public static bool TakesTwoCells(VipStoreData.Category.SubCategory.Gift gift) =>
        gift.Award is VipStoreData.Category.SubCategory.Gift.AwardType.Subscribe or VipStoreData.Category.SubCategory.Gift.AwardType.Ship;

    /// <param name="look">What is copied for this card. Each has many parts, so that a card with all of them would open slowly.</param>
    public void Init(
        VipStoreData vipStoreData, SubCategory parentSubCategory, VipStoreData.Category.SubCategory.Gift giftData, BaseSettings? look)
    {
        m_parentSubCategory = parentSubCategory;
        m_giftData = giftData;
        if (look is not null)
        {
            m_look = Clone(look, transform);
            m_look.OnInit(this, vipStoreData, giftData);
        }

        obj.SetActive(false);
    }

    public void OnUpdate()
    {
        if (obj.activeSelf)
            m_look?.OnUpdate();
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
