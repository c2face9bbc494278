namespace Game.UI;

/// <summary>A boss's active and passive ability, to watch them charge.</summary>
public sealed class BossAbilityPanel : Form
{
    [Serialize] private List<AbilityWidget> m_abilities = [];

    private BattleInstance? m_battleInstance;
    private Unit? m_bossUnit;

    public void OnShow(BattleInstance? battle)
    {
        m_battleInstance = battle;
        m_bossUnit = battle?.GetBossUnit();
        obj.SetActive(m_bossUnit is not null);

        // A boss of a later wave has not entered yet; one that has must keep its charges.
        if (m_bossUnit is { ActiveAbilities.Count: 0, PassiveAbilities.Count: 0 })
            m_bossUnit.FetchAbilities(ignoreLevelRestriction: false);
    }

    public void UpdateContent()
    {
        if (m_battleInstance is null)
            return;

        m_abilities[0].UpdateContent(m_bossUnit, m_battleInstance, AbilityType.Active, 0);
        m_abilities[1].UpdateContent(m_bossUnit, m_battleInstance, AbilityType.Passive, 0);
    }
}
