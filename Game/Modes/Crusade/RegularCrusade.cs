/*
 * Fills in what CrusadeBase leaves open for the daily run: its deck, rules, scene and a single ban
 * per stage, with the extras of the event turned off. Its labels follow CurrentStage, so they
 * start over with each restart.
 */
namespace Game.Modes;

/// <summary>The crusade that begins anew every day.</summary>
public sealed class RegularCrusade : CrusadeBase
{
    public override HeroDeckType HeroDeckType => HeroDeckType.Crusade;
    public override RulesWindow.Mode RulesMode => RulesWindow.Mode.Crusade;
    public override int BansPerStage => 1;
    public override bool CanRepickShipsToBan => false;
    public override bool CanBanRandomShips => false;
    public override bool HasStreakRewards => false;
    public override bool HasLeaderboard => false;
    /// <summary>
    /// Stages count from 0, so the first of 15 reads as 1 of 15. The selection window shows the
    /// stages already won, 0 of 15.
    /// </summary>
    public override string LabelWave => TextStorage.GetText("AbilityPanel_WaveArena", CurrentStage + 1, NumberOfStages);
    public override string TitleCrusadeBriefingWindow => TextStorage.GetText("CrusadeBriefingWindow_Title", CurrentStage + 1);
    public override string LabelSelectCrusadeWindowWave => TextStorage.GetText("SelectCrusadeWindow_Wave", CurrentStage, NumberOfStages);
    public override string CrusadeSceneName => CrusadeSceneController.CrusadeSceneName;
}
