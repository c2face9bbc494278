namespace Game.UI;

// The waves of the enemy.
public sealed partial class CampaignBriefingWindow
{
    private const int MOST_VARIANTS = 3;

    [Serialize] private SceneObject m_enemyPanel = null!;
    [Serialize] private UILabel m_enemyTitle = null!;
    [Serialize] private UILabel m_enemyPower = null!;
    [Serialize] private SceneObject m_unknownEnemy = null!;
    [Serialize] private List<ShipWidgetMob> m_enemies = [];
    [Serialize] private List<NumberedCheckbox> m_enemyDeckButtons = [];

    private DeckVariant m_deckVariant;

    /// <summary>The wave that is looked at.</summary>
    public enum DeckVariant { First = 0, Second = 1, Third = 2 }

    private ArmyInfo? Army => Description.Armies.ElementAtOrDefault((int)m_deckVariant);

    protected override Action GetChoice()
    {
        DeckVariant wave = m_deckVariant;
        return () => ShowEnemyDeck(wave);
    }

    public int GetWaveCount() => Description.Armies.Count;

    /// <summary>A whole number, without its fraction.</summary>
    public string GetEnemyPower() => Description.UnknownEnemy ? "?"
        : Army is { } army ? Figures.Grouped(Figures.Whole(HeroPower.GetPower(army))) : "";

    public void ShowEnemyDeck(DeckVariant variant)
    {
        m_deckVariant = variant;
        int tabs = GetWaveCount() is > 1 and <= MOST_VARIANTS ? GetWaveCount() : 0;
        UIHelper.InitWidgets(m_enemyDeckButtons, tabs, (i, tab) => tab.Setup(i, index => ShowEnemyDeck((DeckVariant)index)));
        NumberedCheckbox.Check(m_enemyDeckButtons, (int)variant);

        List<IUnitInstance> ships = [.. EnemySide.Of(Army).Ships.OfType<IUnitInstance>()];
        m_enemyPanel.SetActive(true);
        UIHelper.InitWidgets(m_enemies, ships.Count, (i, card) => card.SetContent(ships[i]));
        m_unknownEnemy.SetActive(Description.UnknownEnemy);
        m_enemyTitle.text = TextStorage.GetText("CampaignBriefingWindow_enemy");
        m_enemyPower.text = GetEnemyPower();
    }
}
