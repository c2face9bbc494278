/*
 * Writes each figure of a player's statistics into a label of its own, all in one call to
 * SetContent. Every value passes through Show, which tells an unknown figure from a zero. The
 * panel keeps no state, so each call replaces all that was shown before, and null blanks it.
 */
namespace Game.UI;

/// <summary>What a player has achieved so far, in twenty figures.</summary>
public sealed class PlayerProfileStatsPanel : Form
{
    /// <summary>
    /// Each label may be left unassigned, so a layout can show fewer figures than there are.
    /// </summary>
    [Serialize] private UILabel? m_power, m_arenaWins, m_grandArenaWins, m_clanWarWins, m_goldContainers,
        m_rareContainers, m_destroyerWaves;
    [Serialize] private UILabel? m_clanBossKills, m_maxBossDamage, m_battlePassPoints, m_shipStars, m_shipsCount,
        m_duelLabel, m_shipsDestroyed;
    [Serialize] private UILabel? m_gunshipsDestroyed, m_tanksDestroyed, m_ecmDestroyed, m_guardsDestroyed, m_engineerDestroyed,
        m_piratesDestroyed;

    /// <param name="stats">Null while they are unknown.</param>
    public void SetContent(PlayerProfileStats? stats)
    {
        Show(m_power, (long?)stats?.FleetPower);
        Show(m_arenaWins, stats?.TotalArenaWins);
        Show(m_grandArenaWins, stats?.TotalGrandArenaWins);
        Show(m_clanWarWins, stats?.ClanWarWinsCount);
        Show(m_goldContainers, stats?.ContainerPremiumGoldOpenCount);
        Show(m_rareContainers, stats?.ContainerRareRedOpenCount);

        // The server says -1 of a captain without a destroyer.
        Show(m_destroyerWaves, stats is null ? null : Math.Max(stats.DestroyerWavesPassedCount, 0));
        // Null stats make each of these arguments null as well, so there is no separate branch for
        // clearing.
        Show(m_clanBossKills, stats?.ClanBossLastHitCount);
        Show(m_maxBossDamage, stats?.TitanMaxDamageAmount);
        Show(m_battlePassPoints, stats?.BattlepassExpEarned);
        Show(m_shipStars, stats?.TotalShipStarsCount);
        Show(m_shipsCount, stats?.TotalShipsUnlocked);
        Show(m_duelLabel, stats?.TotalProfileBattlesWins);
        Show(m_shipsDestroyed, stats?.TotalShipsDestroyedCount);
        Show(m_gunshipsDestroyed, stats?.TotalGunshipsDestroyedCount);
        Show(m_tanksDestroyed, stats?.TotalTanksDestroyedCount);
        Show(m_ecmDestroyed, stats?.TotalEcmShipsDestroyedCount);
        Show(m_guardsDestroyed, stats?.TotalGuardsDestroyedCount);
        Show(m_engineerDestroyed, stats?.TotalEngineersDestroyedCount);
        Show(m_piratesDestroyed, stats?.TotalPiratesDestroyedCount);
    }

    /// <summary>
    /// Null gives an empty label, while 0 is formatted like any other number: a captain with -1
    /// destroyer waves therefore reads as zero, and one whose figures have not arrived reads as
    /// blank.
    /// </summary>
    private static void Show(UILabel? label, long? value) =>
        UIHelper.SetTextIfNotNull(label, value is { } known ? Figures.Grouped(known) : "");
}
