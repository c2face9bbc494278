namespace Game.UI;

/// <summary>One round of a raid, or one stage of a crusade's: its number, and what it has paid.</summary>
public sealed class RaidResultWidget : Form
{
    public const string POOL_ID = "x2PoolRaid";

    private const int PREPARED_EFFECTS = 30;

    [Serialize] private UILabel m_number = null!;
    [Serialize] private UILabel m_experience = null!;
    [Serialize] private List<RaidItemWidget> m_items = [];

    /// <summary>Lies over each card that an advertisement has doubled.</summary>
    [Serialize] private Form? m_doubleReward;

    private readonly List<SceneObject> m_effects = [];

    public void SetContent(RaidResultEntry entry)
    {
        // Promotions raise what a reward takes in, and so the lists alone would show less than was paid.
        var paid = new BattleReward();
        paid.AddItems([.. entry.MainReward, .. entry.DefaultReward]);
        Show(entry.Round + 1, paid.Items, trophies: entry.MainReward);
        m_experience.transform.parent!.obj.SetActive(true);
        m_experience.text = Figures.Grouped(entry.TotalReward.PlayerExperience);
    }

    public void SetContent(int stage, BattleReward reward)
    {
        Show(stage, reward.Items, trophies: []);
        m_experience.transform.parent!.obj.SetActive(reward.PlayerExperience > 0);
        m_experience.text = Figures.Grouped(reward.PlayerExperience);
    }

    public void OnAdsDoubleReward()
    {
        foreach (RaidItemWidget card in m_items.Where(card => card is { obj.activeSelf: true, IsTrophy: true }))
        {
            if (StaticPool.Instance.GetInstance(POOL_ID, m_doubleReward.Alive()?.obj, setActive: false) is not { } effect)
                continue;

            effect.transform.SetParent(card.transform, keepWorld: false);
            effect.transform.Reset();
            effect.SetActive(false);
            m_effects.Add(effect);
        }

        TraverseTree();
        foreach (SceneObject effect in m_effects)
        {
            effect.SetActive(true);
            effect.Get<Form>()?.PlayAnimation(Event.Custom1);
        }
    }

    public void ClearDoubleReward()
    {
        StaticPool.Instance.Return(POOL_ID, m_effects);
        m_effects.Clear();
    }

    protected override void OnAwake() => StaticPool.Instance.Prewarm(POOL_ID, m_doubleReward.Alive()?.obj, PREPARED_EFFECTS);

    private void Show(int number, IEnumerable<IItemPack> rewards, List<SecureItemPack> trophies)
    {
        List<SecureItemPack> items = ItemHelper.Process(rewards, stackSame: true);
        ClearDoubleReward();
        m_number.text = Figures.Grouped(number);
        UIHelper.InitWidgets(m_items, items.Count, (i, card) =>
        {
            card.SetContent(items[i]);
            card.IsTrophy = trophies.Exists(trophy => trophy.Id == items[i].Id);
        });
    }
}

/// <summary>Something that a round has paid. An advertisement doubles the trophies alone, so they bear a sign.</summary>
public sealed class RaidItemWidget : ItemWidget
{
    [Serialize] private SceneObject m_trophySign = null!;

    public bool IsTrophy
    {
        get => m_trophySign.activeSelf;
        set => m_trophySign.SetActive(value);
    }
}
