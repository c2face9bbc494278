/*
 * Builds one button list from CurrentMode each time the window is shown, so the mode has to be set
 * before that. OnShow picks the entries, their labels and what a press does, and the generic List
 * method binds the three to the pooled buttons. A press restarts the game at a mission or episode,
 * moves to the episode map, or changes the current player's ships and level. Without the developer
 * switch the lists still appear, but a press does nothing.
 */
namespace Game.UI;

/// <summary>
/// Jumps to a mission or an episode, or hands out the ships of an army. Its buttons work only in a game started with --developer.
/// </summary>
public sealed class StartMissionCheatWindow : Window
{
    [GameTag(Tag_UIForm.MissionsWindow_Slot01, Tag_UIForm.MissionsWindow_Slot02, Tag_UIForm.MissionsWindow_Slot03)]
    [Serialize] private List<UIButton2> m_missions = [];
    [Serialize] private ScrollView m_scroll = null!;

    private List<MissionData> m_orderedMissions = [];

    public enum Mode { Missions_Normal = 0, Missions_Hard = 1, Missions_Veteran = 2, Episodes = 3, Episodes_Lobby = 4, Armies = 5 }

    /// <summary>Set by whoever opens it.</summary>
    public Mode CurrentMode { get; set; }

    private static PlayerData Me => PlayerData.Current;

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, Close);

    protected override void OnShow()
    {
        switch (CurrentMode)
        {
            case Mode.Missions_Normal or Mode.Missions_Hard or Mode.Missions_Veteran:
                // The cast carries the mode's number over, so the first three modes have to stay
                // numbered like the difficulties they stand for: Missions_Veteran is passed on as
                // 2.
                ListMissions((MissionDifficulty)CurrentMode);
                break;
            case Mode.Episodes:
                List(GetEpisodes(), episode => episode.Title,
                    episode => GameCore.Instance!.RestartWithProgress(episode, MissionDifficulty.Normal));
                break;
            case Mode.Episodes_Lobby:
                // An episode without a main mission at index 0 drops out here, as does one whose
                // first mission is still locked at Normal.
                List(GetEpisodes()
                    .FindAll(episode => episode.GetMainMission(0) is { } first && Me.IsMissionUnlocked(first, MissionDifficulty.Normal)),
                    episode => episode.Title, GoTo);
                break;
            case Mode.Armies:
                // HandOut reads Armies[0], so armies with an empty list have to be filtered out
                // first.
                List([.. ArmyStorage.Instance.Items.Where(army => !army.IsMobs && army.Armies.Count > 0)], army => army.Name, HandOut);
                break;
        }

        m_scroll.ResetPosition();
    }

    [Sample] private static void Missions(StartMissionCheatWindow window) => window.CurrentMode = Mode.Missions_Normal;
    [Sample] private static void HardMissions(StartMissionCheatWindow window) => window.CurrentMode = Mode.Missions_Hard;
    [Sample] private static void VeteranMissions(StartMissionCheatWindow window) => window.CurrentMode = Mode.Missions_Veteran;
    [Sample] private static void Episodes(StartMissionCheatWindow window) => window.CurrentMode = Mode.Episodes;
    [Sample] private static void OpenEpisodes(StartMissionCheatWindow window) => window.CurrentMode = Mode.Episodes_Lobby;
    [Sample] private static void Armies(StartMissionCheatWindow window) => window.CurrentMode = Mode.Armies;

    private static List<EpisodeData> GetEpisodes() => [.. EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>()];

    private static void HandOut(ArmyData army)
    {
        foreach (UnitInfo unit in army.Armies[0].Units)
        {
            // A unit that yields no ship is skipped before the player's level or collection is
            // touched.
            if (HeroInstance.Create(unit) is not { } ship)
                continue;

            // The level is only raised: a player at 10 stays there for a unit of 7 and rises to 12
            // for one of 12.
            Me.Level = Math.Max(Me.Level, unit.Level);
            // Removing by id first makes the new ship replace the one the player had.
            Me.HeroCollection.Remove(unit.Id);
            Me.HeroCollection.Add(ship);
        }
    }

    private void ListMissions(MissionDifficulty difficulty)
    {
        // A mission without an episode compares null with the count, which is false, so it drops
        // out; the label's Episode! relies on that. The highest mission number comes first.
        m_orderedMissions =
        [
            .. MissionStorage.Instance.Items
                .Where(mission => mission.GetGlobalMainNumber() != -1
                    && mission.Episode?.GetNumber() <= EpisodeStorage.Const.ActiveEpisodesCount)
                .OrderByDescending(mission => mission.GetGlobalMainNumber()),
        ];
        List(m_orderedMissions, mission => $"{mission.Episode!.Title} {mission.Name}", mission =>
            GameCore.Instance!.RestartWithProgress(mission, difficulty));
    }

    private void GoTo(EpisodeData episode)
    {
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        // If the episode is already the one to load, no state change starts and the window just
        // closes.
        if (EpisodeMap.EpisodeToLoad != episode)
        {
            EpisodeMap.EpisodeToLoad = episode;
            GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
        }

        Close();
    }

    /// <summary>
    /// The handlers look up entries[i] when pressed, so a list must not be reordered or shortened
    /// while its buttons are in use.
    /// </summary>
    private void List<T>(List<T> entries, Func<T, string> label, Action<T> press) =>
        UIHelper.InitWidgets(m_missions, entries.Count, (i, button) =>
        {
            button.SetLabelText(label(entries[i]));
            button.OnAction = () =>
            {
                // Scripts and shortcuts find the window by name in every build.
                if (Switches.Has("developer"))
                    press(entries[i]);
            };
        }, rename: true);
}
