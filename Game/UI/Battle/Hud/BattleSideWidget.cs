namespace Game.UI;

/// <summary>Who commands a side, and how much of its fleet is left.</summary>
public sealed class BattleSideWidget : ProfileWidget
{
    [Serialize] private SceneObject? m_person;
    [Serialize] private SceneObject? m_fleet;
    [Serialize] private Sprite? m_fleetIcon;
    [Serialize] private UISlicedProgressBar m_strength = null!;

    public void ShowPlayer()
    {
        if (PlayerData.WorkingCopy is { } player)
            ShowPlayer(player);
    }

    /// <summary>A fleet that no player leads goes by its boss or its faction, and shows the ship that leads its last wave.</summary>
    public void ShowEnemy(EnemyProfileInfo? profile, BattleInstance battle)
    {
        Unit? boss = battle.GetBossUnit();
        UnitDataBase? leader = (boss ?? battle.GetAllDefenders()[^1].Units.FirstOrDefault())?.Data;
        PlayerInfo? enemy = (profile as PvpEnemyProfileInfo)?.PlayerInfo;
        m_person?.SetActive(enemy is not null);
        m_fleet?.SetActive(enemy is null);
        if (enemy is not null)
        {
            ShowPlayer(enemy);
            return;
        }

        ShowName((boss is null ? leader?.Faction?.Name : null) ?? leader?.Name ?? "");
        m_fleetIcon.ShowIcon(leader?.Icon);
    }

    public void ShowStrength(Player side)
    {
        long left = 0, whole = 0;
        foreach (Unit unit in side.Units)
        {
            left += unit.IsDead ? 0 : unit.Health + unit.Shield;
            whole += unit.MaxHealth + unit.MaxShield;
        }

        m_strength.SetValue(Figures.Share(left, whole));
    }
}
