namespace Game.UI;

/// <summary>Who commands a side, and how much of its fleet is left.</summary>
public sealed class BattleSideWidget : ProfileWidget
{
    [Serialize] private UISlicedProgressBar m_strength = null!;

    public void ShowPlayer() => ShowPerson(PlayerData.WorkingCopy?.Name ?? "", PlayerData.WorkingCopy?.AvatarData?.Icon);

    /// <summary>A fleet that no player leads goes by its boss or its faction, and shows the ship that leads its last wave.</summary>
    public void ShowEnemy(EnemyProfileInfo? profile, BattleInstance battle)
    {
        Unit? boss = battle.GetBossUnit();
        UnitDataBase? leader = (boss ?? battle.GetAllDefenders()[^1].Units.FirstOrDefault())?.Data;
        if (profile is PvpEnemyProfileInfo { PlayerInfo: { } enemy })
            ShowPerson(enemy.FormattedName, enemy.AvatarData?.Icon);
        else
            ShowPerson((boss is null ? leader?.Faction?.Name : null) ?? leader?.Name ?? "", leader?.Icon);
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
