/*
 * Presents the current stage of the crusade, with its defenders, their power and the rewards it
 * may pay. OnShow takes the crusade from CrusadeService and throws if there is none; the handlers
 * and the picture of the place then rely on that field. From here the player goes on to the
 * DeckWindow with the same crusade, to the rules, or back to the lobby.
 */
namespace Game.UI;

/// <summary>Shows who defends the next stage of the crusade and what it pays.</summary>
public sealed class CrusadeBriefingWindow : BriefingPage
{
    [Serialize] private UILabel m_title = null!, m_enemyTitle = null!;
    [Serialize] private UIButton2 m_nextButton = null!, m_intelButton = null!;
    [Serialize] private List<ShipWidgetMob> m_ships = [];
    [Serialize] private List<ItemWidget> m_rewards = [];
    [Serialize] private AutoRecordSwitch m_autoRecordButton = null!;

    private CrusadeBase m_crusade = null!;

    protected override string? Place => PlaceOf(m_crusade);

    /// <summary>The picture of the portal to which this crusade flies.</summary>
    internal static string PlaceOf(CrusadeBase crusade) => crusade is EventCrusade ? "backdrops/crusade-moon" : "backdrops/crusade";

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () => LobbyWindow.SwitchToMode(LobbySlotType.Crusade));
        BindInputEvent(InputEvent.Next, () =>
        {
            // Set before the push, so that the value is in place should the push hide this window.
            m_eventOnHide = Event.Custom1;
            WindowStack.Instance?.Push<DeckWindow>(window => window.InitCrusade(m_crusade));
        });
        // The button raises the input instead of pushing the window itself, so both ways run the
        // one handler above.
        m_nextButton.OnAction = () => TriggerInput(InputEvent.Next);
        m_intelButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window => window.CurrentMode = m_crusade.RulesMode);
    }

    protected override void OnShow()
    {
        // Place reads this field, so it is set before the base class takes over in OnShow.
        m_crusade = CrusadeService.Instance?.GetCurrentInstance()
            ?? throw new InvalidOperationException("No crusade is chosen: set CrusadeService.CurrentMode before opening its briefing");
        base.OnShow();
        m_title.text = m_crusade.TitleCrusadeBriefingWindow;

        // Without an enemy the list is empty: no ship is shown, the power is that of an empty
        // fleet, and the next button is disabled.
        IReadOnlyList<HeroInstance> ships = m_crusade.HasEnemy ? m_crusade.CurrentStageDefenders : [];
        UIHelper.InitWidgets(m_ships, ships.Count, (i, card) => card.SetContent(ships[i]));
        m_enemyTitle.SetTextById("BriefingWindow_enemy", Figures.Grouped(HeroPower.GetShown(ships)));
        m_nextButton.isEnabled = m_crusade.HasEnemy;

        // Invisible entries are dropped before the items are made unique, so they have no part in
        // what is shown.
        List<ItemDropData> rewards = UIHelper.GetUniqueItems([.. m_crusade.GetPossibleRewards().Where(entry => entry.Visible)]);
        UIHelper.InitWidgets(m_rewards, rewards.Count, (i, card) =>
        {
            int id = rewards[i].ItemId, most = GetPaidCount(rewards[i].MaxCount);
            card.SetContent(id, most);
            card.ShowCount(GetPaidCount(rewards[i].MinCount), most);

            // The crusade adjusts the count first and BattleReward raises that result. Both ends
            // of the range pass through here, so the least and the most shown are on the same
            // scale.
            int GetPaidCount(int count) => BattleReward.GetRaisedCount(id, m_crusade.GetPaidCount(id, count));
        });
        ApplyAligners();
        m_autoRecordButton.UpdateContent();
    }

    [Sample] private static void Typical(CrusadeBriefingWindow window) => SampleModes.Crusade();

    [Sample] private static void GreatPortal(CrusadeBriefingWindow window) => SampleModes.Crusade(CrusadeService.Mode.Event);

    [Sample] private static void NoOpponent(CrusadeBriefingWindow window) => SampleModes.Crusade().ResetEnemyProgress();
}
