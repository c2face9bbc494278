namespace Game.UI;

/// <summary>
/// What a battle paid or may pay, as a row of cards. What was paid pops up one after the other. Without any it is gone, heading and all.
/// </summary>
public sealed class RewardRow : Form
{
    [Serialize] private List<ItemWidget> m_items = [];

    [Serialize] private float m_delay = 0.3f, m_between = 0.08f, m_popSeconds = 0.3f;
    [Serialize] private Curve m_pop = null!;

    private double m_shownAt;
    private bool m_isPopping;

    /// <summary>The cards in sight.</summary>
    public IEnumerable<ItemWidget> Cards => m_items.Where(card => card.obj.activeSelf);

    public void Show(IEnumerable<IItemPack> rewards, bool animated = true)
    {
        List<IItemPack> packs = [.. rewards.Where(pack => pack.Count != 0)];
        obj.SetActive(packs.Count > 0);
        UIHelper.InitWidgets(m_items, packs.Count, (i, card) => card.SetContent(packs[i]), rename: true);
        m_shownAt = animated ? Time.real : double.NegativeInfinity;
        m_isPopping = true;
        OnUpdate();
    }

    public void Promise(List<ItemDropData> drops)
    {
        List<ItemDropData> possible = drops.FindAll(drop => drop.MaxCount != 0);
        Show(possible.Select(drop => new ItemPack(drop.ItemId, drop.MaxCount)), animated: false);
        for (int i = 0; i < possible.Count; i++)
            m_items[i].ShowCount(possible[i].MinCount, possible[i].MaxCount);
    }

    protected override void OnUpdate()
    {
        // Afterwards the cards' size is the pointer's business.
        if (!m_isPopping)
            return;

        if (Input.Down(Key.Mouse0))
            m_shownAt = double.NegativeInfinity;
        for (int i = 0; i < m_items.Count; i++)
        {
            float share = Figures.Share(Time.real - m_shownAt - m_delay - i * m_between, m_popSeconds);
            m_items[i].Alpha = Math.Min(1, share * 3);
            m_items[i].transform.localScale = Vector3.one * (0.6f + 0.4f * m_pop.Evaluate(share));
            m_isPopping = share < 1;
        }
    }
}
