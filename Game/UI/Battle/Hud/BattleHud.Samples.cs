/*
 * Lets the HUD be looked at with simulated battles. Each sample calls Watch, which starts a
 * runner, hands its battle to the HUD and steps it in time with the clock.
 */
namespace Game.UI;

// The samples fight on the bare rules, so rings charge and bars fall without a scene.
public sealed partial class BattleHud
{
    [Sample] private static void Mission(BattleHud hud) => hud.Watch(BattleType.Campaign_Mission, waves: 3);
    [Sample] private static void Crusade(BattleHud hud) => hud.Watch(BattleType.Crusade);
    [Sample] private static void Arena(BattleHud hud) => hud.Watch(BattleType.Arena);
    [Sample] private static void GrandArena(BattleHud hud) => hud.Watch(BattleType.GrandArena);
    [Sample] private static void Titan(BattleHud hud) => hud.Watch(BattleType.Titan);
    [Sample] private static void ClanBoss(BattleHud hud) => hud.Watch(BattleType.ClanBoss);
    [Sample] private static void ImmortalBoss(BattleHud hud) => hud.Watch(BattleType.ImmortalBoss);
    [Sample] private static void Destroyer(BattleHud hud) => hud.Watch(BattleType.Destroyer, waves: 10);

    [Sample]
    private static void OldLayout(BattleHud hud)
    {
        hud.Watch(BattleType.Campaign_Mission);
        // OnShow picks a panel from the player's setting and would override a choice made before
        // it, so this one is posted for later.
        App.Post(() => hud.UsePanel(isNew: false));
    }

    private void Watch(BattleType type, int waves = 1)
    {
        BattleRunner runner = SampleBattles.Start(type, waves);
        BattleInstance = runner.Battle;
        DelegateTask.Run(StepWhileShown());

        IEnumerator StepWhileShown()
        {
            // Time that the runner has already played counts as past: with 5 seconds elapsed at
            // clock 100, start is 95, and at 100.5 the runner is stepped until it reaches 5.5.
            double start = Time.now - runner.Elapsed;
            do
            {
                while (!runner.IsFinished && runner.Elapsed < Time.now - start)
                    runner.Step();
                // A finished battle is no longer stepped but stays on view; the loop ends when the
                // window is idle or shows another battle.
                yield return null;
            }
            while (!IsIdle() && BattleInstance == runner.Battle);
        }
    }
}
