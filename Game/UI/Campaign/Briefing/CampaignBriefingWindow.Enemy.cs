/*
 * Draws one wave of the mission's enemies, with its tabs, ships and power. ShowEnemyDeck stores
 * the wave in m_deckVariant, from which Army and GetEnemyPower then read. UpdateContent does not
 * draw this part, so whoever changes the mission or difficulty must call ShowEnemyDeck too.
 */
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

    /// <summary>
    /// Null when the difficulty has no such wave.
    /// </summary>
    private ArmyInfo? Army => Description.Armies.ElementAtOrDefault((int)m_deckVariant);

    protected override Action GetChoice()
    {
        // A copy, so that the action returns to the wave of this moment, even after OnShow has
        // gone back to the first.
        DeckVariant wave = m_deckVariant;
        return () => ShowEnemyDeck(wave);
    }

    public int GetWaveCount() => Description.Armies.Count;

    /// <summary>A whole number, without its fraction.</summary>
    public string GetEnemyPower() => Description.UnknownEnemy ? "?" : EnemySide.Of(Army).PowerText;

    public void ShowEnemyDeck(DeckVariant variant)
    {
        m_deckVariant = variant;
        // Three waves give three tabs, but four give none.
        int tabs = GetWaveCount() <= MOST_VARIANTS ? GetWaveCount() : 0;
        NumberedCheckbox.Show(m_enemyDeckButtons, tabs, (int)variant, index => ShowEnemyDeck((DeckVariant)index));

        List<IUnitInstance> ships = [.. EnemySide.Of(Army).Ships.OfType<IUnitInstance>()];
        m_enemyPanel.SetActive(true);
        UIHelper.InitWidgets(m_enemies, ships.Count, (i, card) => card.SetContent(ships[i]));
        m_unknownEnemy.SetActive(Description.UnknownEnemy);
        m_enemyTitle.SetTextById("CampaignBriefingWindow_enemy");
        m_enemyPower.text = GetEnemyPower();
    }
}
