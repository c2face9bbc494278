/*
 * One call to Show redraws the enemy's half from an EnemySide: it switches the roots, writes the
 * power text, fills each ship place and, for a boss, the ship and its ability cards. Without a
 * boss the boss widgets keep their old content under a hidden root.
 */
namespace Game.UI;

/// <summary>The enemy's half of the deck window: a fleet, a boss, or the word that nobody is there because this is a defence.</summary>
public sealed class EnemySideWidget : Form
{
    [Serialize] private SceneObject m_enemyFleetRoot = null!;
    [Serialize] private List<ShipWidget> m_enemyFleetShips = [];
    [Serialize] private List<SceneObject> m_enemyDeckEmptySlots = [];
    [Serialize] private SceneObject m_bossRoot = null!;
    [Serialize] private ShipWidget m_bossShip = null!;
    [Serialize] private List<ModuleWidgetBase> m_bossAbilities = [];
    [Serialize] private SceneObject m_defenseRoot = null!;
    [Serialize] private SceneObject m_powerRoot = null!;
    [Serialize] private UILabel m_enemyPowerLabel = null!;

    public void Show(EnemySide enemy, bool isDefense)
    {
        m_enemyFleetRoot.SetActive(!isDefense && enemy.Boss is null);
        m_defenseRoot.SetActive(isDefense);
        m_bossRoot.SetActive(enemy.Boss is not null);
        m_powerRoot.SetActive(enemy.PowerText != "");
        m_enemyPowerLabel.text = enemy.PowerText;
        for (int place = 0; place < m_enemyFleetShips.Count; place++)
        {
            // Ships is empty for a boss and may be shorter than the widget list, so a missing
            // index counts as an empty place.
            IUnitInstance? ship = enemy.Ships.ElementAtOrDefault(place);
            m_enemyDeckEmptySlots[place].SetActive(ship is null);
            m_enemyFleetShips[place].obj.SetActive(ship is not null);
            m_enemyFleetShips[place].SetContent(ship);
        }

        if (enemy.Boss is { } boss)
        {
            // An ability without data gets no card: if Passive has none, modules holds only
            // Active, and one card is asked for.
            List<ModuleType> modules = [.. enemy.BossModules.Where(type => boss.GetAbility(type, true)?.IData is not null)];
            m_bossShip.SetContent(boss);
            UIHelper.InitWidgets(m_bossAbilities, modules.Count, (i, card) => card.SetContent(boss, modules[i]));
        }
    }
}
