/*
 * Shows the season's buff on the arena page and starts both ways to raise it. InitBuff wires the
 * buttons once, and UpdateBuffs sets their state from the arena data. Either way of paying ends in
 * another UpdateBuffs, which brings the percentage and the price up to date.
 */
namespace Game.UI;

// The buff of the season, for gold or, in the first league, for an advertisement.
public sealed partial class ArenaWindow
{
    [Serialize] private SceneObject m_buffWidget = null!;
    [Serialize] private UILabel m_buffInfo = null!;
    [Serialize] private UIButton2 m_buffButton = null!, m_buffAdsButton = null!;
    [Serialize] private PriceWidget m_buffPrice = null!;

    private static bool IsAdReady => GameCore.Ads?.IsReady(GameAds.Type.Arena) == true;

    public void UpdateBuffs()
    {
        if (!ArenaStateObserverTask.IsValidData)
            return;

        m_buffWidget.SetActive(Arena.IsBuffEnabled());
        if (!Arena.IsBuffEnabled())
            return;

        // A complete streak leaves the buttons in view but disabled, whereas a buff that can't
        // grow hides them.
        bool isStreakOpen = ArenaStateObserverTask.ArenaInfo!.StreakLength < Arena.GetMaxStreak(), canGrow = Arena.BuffUpgradeAvailable();
        m_buffPrice.SetContent(Arena.GetBuffPrice());
        m_buffInfo.text = Figures.Text($"+{Arena.ArenaBuff?.BuffInPercent ?? 0}%");
        m_buffButton.obj.SetActive(canGrow);
        m_buffButton.isEnabled = isStreakOpen;
        m_buffAdsButton.obj.SetActive(
            canGrow && GameAds.IsSupported && ArenaStateObserverTask.LeagueConfig!.Icon == ArenaLeagueIcon.Bronze);
        m_buffAdsButton.isEnabled = isStreakOpen && IsAdReady;
    }

    private void InitBuff()
    {
        m_buffButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("arena_buff");
            ModalWindowManager.Instance.AddModalTask<ArenaBuffWindow>(window =>
            {
                window.CurrentMode = ArenaBuffWindow.Mode.Arena;
                window.OnPurchased = UpdateBuffs;
            });
        };
        m_buffAdsButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("arena_buff_ads");
            // Asked again at the press, because the button's state dates from the last UpdateBuffs
            // and the advertisement may be gone since.
            if (!IsAdReady)
                return;

            GameCore.Ads!.Process(GameAds.Type.Arena, result =>
            {
                // An advertisement that was not watched to its end adds nothing, but the buttons
                // are refreshed either way.
                if (result == AdsShowResult.Finished)
                    Arena.AddBuff(forFree: true);
                UpdateBuffs();
            });
        };
    }
}
