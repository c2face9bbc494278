/*
 * Shows the rewards and a card for each attacking unit, which starts either from the figures the
 * crusade has saved or from those of the battle, followed by the regeneration.
 */
namespace Game.UI;

/// <summary>A won stage of a crusade: the ships as the battle left them, and then what they recover for the next one.</summary>
public sealed class CrusadeDebriefingWindow : DebriefingWindow
{
    protected override void Fill()
    {
        CrusadeBase? crusade = CrusadeService.Instance?.GetCurrentInstance();
        ShowRewards(RewardItems);
        UIHelper.InitWidgets(m_ships, Attackers.Count, (i, card) =>
        {
            Unit unit = Attackers[i];
            UnitInfo? saved = crusade?.GetPlayerUnit(Wounds.GetOriginalId(unit));
            if (saved is not null && (IsSeenAgain || saved.Health01 <= 0))
            {
                // A negative saved health becomes 0, the exact value at which the card shows its
                // dead label.
                card.SetContent_Crusade(unit, Math.Max(saved.Health01, 0), saved.Shield01, saved.Charge);
                return;
            }

            card.SetContent_Crusade(unit, unit.NormalizedHealth, unit.NormalizedShield,
                unit.GetCharge(AbilityType.Active, 0)?.Progress01 ?? 0);
            // Must come after SetContent_Crusade, which stores the unit that the regeneration
            // reads and stops the routines that are running.
            card.PlayCrusadeRegen(withDelay: true);
        }, rename: true);
    }

    [Sample]
    private static void Won(CrusadeDebriefingWindow window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Crusade);
        SampleModes.RegenerateCrusade(window.Attackers);
    }

    [Sample]
    private static void NoCharge(CrusadeDebriefingWindow window)
    {
        Won(window);
        SampleEvents.Run(EventActivity.CrusadeNoCharge);
    }
}
