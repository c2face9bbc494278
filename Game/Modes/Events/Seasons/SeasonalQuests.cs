namespace Game.Modes;

/// <summary>What the record keeps of a season that has quests of its own.</summary>
public interface ISeasonWithQuests
{
    int QuestPointsCollected { get; set; }

    /// <summary>Until the season has had its first set.</summary>
    bool FirstTimeEnter { get; set; }

    /// <summary>The id of the day's quest set.</summary>
    int CurrentQuestSetIndex { get; set; }

    void OnEventCurrencyAdd(ItemPack itemPack, bool notify);
}

/// <summary>The quests of a season: another set each day, and the points that it brings.</summary>
/// <param name="firstDay">A day before this one counts as this one, where the list has lost the set in force.</param>
internal sealed class SeasonalQuests(ISeasonWithQuests season, EventActivity activity, int firstDay)
{
    private Inventory.Handler? m_currencyHandler;
    private Inventory.Handler? m_pointsHandler;

    public void Start(int currencyId)
    {
        m_currencyHandler = SeasonalCounting.Watch(m_currencyHandler, currencyId, season.OnEventCurrencyAdd);
        m_pointsHandler = SeasonalCounting.Watch(m_pointsHandler, CurrencyStorage.Const.QuestPointsId, (pack, _) => AddPoints(pack));
        DailyLogicTimer.OnDayStartGMT0 -= StartDay;
        DailyLogicTimer.OnDayStartGMT0 += StartDay;
        if (!season.FirstTimeEnter)
            return;

        season.CurrentQuestSetIndex = DailyQuestSet.NONE;
        StartDay();
        season.FirstTimeEnter = season.CurrentQuestSetIndex == DailyQuestSet.NONE;
    }

    public void AddPoints(ItemPack pack) => season.QuestPointsCollected = Saturating.Add(season.QuestPointsCollected, pack.Count);

    public void StartDay()
    {
        season.QuestPointsCollected = 0;
        PlayerData.Current.Inventory.SetResource(CurrencyType.QuestPoints, 0, ignoreCap: true);
        ChooseSet();
        ResetSet();
    }

    public void ChooseSet() =>
        season.CurrentQuestSetIndex = DailyQuestSet.Advance(activity, season.CurrentQuestSetIndex, firstDay);

    public void ResetSet() => DailyQuestSet.Reset(season.CurrentQuestSetIndex);
}
