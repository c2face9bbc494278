/*
 * Binds one campaign mission at one difficulty to the deck window: the description for that
 * difficulty supplies the armies to look at, and Campaign starts the battle.
 */
namespace Game.UI;

/// <summary>A mission of the campaign, with a look at each of its waves.</summary>
public sealed class MissionDeck(MissionData mission, MissionDifficulty difficulty) : DeckRules(DeckWindow.Mode.Campaign_Mission)
{
    public MissionData Mission => mission;
    public MissionDifficulty Difficulty => difficulty;
    public override int EnemyCount => Description.Armies.Count;
    public override string FailureText => "Enter campaing mission battle failed";
    /// <summary>
    /// Holds for the mission with main number 1 until it is complete on Normal, whatever difficulty
    /// is being played.
    /// </summary>
    public override bool MustBeFull =>
        mission.GetGlobalMainNumber() == 1 && !PlayerData.Current.IsMissionComplete(mission, MissionDifficulty.Normal);

    public override LobbyBackgroundWindow.Mode Background => LobbyBackgroundWindow.ModeOf(difficulty);
    public override string? Place => LobbyBackgroundWindow.PlaceOf(mission.Episode);

    private MissionDescription Description => mission.GetDescription(difficulty);

    public override EnemySide GetEnemy(int index) => EnemySide.Of(Description.Armies.ElementAtOrDefault(index));

    public override bool Start() => Campaign.StartMission(mission, difficulty);
}
