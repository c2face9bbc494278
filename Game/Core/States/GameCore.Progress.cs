namespace Game.Core;

// Jumps in the campaign: for trying a mission out, and as an item that a player buys.
public sealed partial class GameCore
{
    /// <summary>Wins everything before this mission, up to this difficulty, and switches the tutorial off.</summary>
    public TaskBase RestartWithProgress(MissionData mission, MissionDifficulty difficulty) =>
        new SetProgressTask { Mission = mission, Difficulty = difficulty }.Run(this);

    /// <summary>The same up to the beginning of an episode.</summary>
    public TaskBase RestartWithProgress(EpisodeData episode, MissionDifficulty difficulty) =>
        new SetProgressTask { Episode = episode, Difficulty = difficulty }.Run(this);

    /// <summary>Wins all main missions of an episode, up to this difficulty.</summary>
    public TaskBase PurchaseEpisodeProgress(EpisodeData episode, MissionDifficulty difficulty) =>
        new PurchaseCampaignProgressTask { Episode = episode, Difficulty = difficulty }.Run(this);

    /// <summary>Wins all main missions before this one, on each difficulty up to the given one.</summary>
    internal static void WinUpTo(MissionData mission, MissionDifficulty difficulty)
    {
        int end = mission.GetGlobalMainNumber();
        Win(MissionStorage.Instance.Items.Where(earlier => earlier.GetGlobalMainNumber() is >= 0 and var number && number < end),
            difficulty);
    }

    /// <summary>Wins these missions in their order, on each difficulty up to the given one.</summary>
    private static void Win(IEnumerable<MissionData> missions, MissionDifficulty upTo)
    {
        MissionData[] inOrder = [.. missions.OrderBy(mission => mission.GetGlobalMainNumber())];
        foreach (MissionDifficulty difficulty in MissionData.Difficulties.TakeWhile(difficulty => difficulty <= upTo))
        {
            foreach (MissionData mission in inOrder)
            {
                PlayerData.Current.OnMissionComplete(mission, difficulty, MissionStats.s_maxStars);
                GameEventManager.SendEvent(
                    new MissionCompletedEvent(mission, difficulty, isRaid: false, prevStars: 0, MissionStats.s_maxStars));
            }
        }
    }

    public abstract class ProgressTask : TaskBase
    {
        private GameCore m_core = null!;

        public MissionDifficulty Difficulty { get; init; }

        public TaskBase Run(GameCore core)
        {
            m_core = core;
            return Run();
        }

        protected abstract void Advance();

        protected override IEnumerator Routine()
        {
            yield return m_core.ChangeGameState(GameState.None);
            Advance();
            StartCurrentLocation(startup: false);
        }
    }

    /// <summary>One of mission and episode is given.</summary>
    public sealed class SetProgressTask : ProgressTask
    {
        public MissionData? Mission { get; init; }
        public EpisodeData? Episode { get; init; }

        protected override void Advance()
        {
            if ((Episode?.GetMainMission(0) ?? Mission) is { } mission)
                WinUpTo(mission, Difficulty);
            PlayerData.Current.Tutorial.OnRestartWithProgress();
            PlayerData.Current.Tutorial.Enabled = false;
        }
    }

    public sealed class PurchaseCampaignProgressTask : ProgressTask
    {
        public required EpisodeData Episode { get; init; }

        protected override void Advance()
        {
            MissionData[] missions = [.. Episode.MainMissions.Select(MissionData.Get).OfType<MissionData>()];
            bool wasWon = IsWon();
            Win(missions, Difficulty);
            PlayerData.Current.Tutorial.OnRestartWithProgress();
            if (!wasWon && IsWon())
                Campaign.AnnounceWhatFollows(missions[^1]);

            bool IsWon() => PlayerData.Current.IsEpisodeWon(Episode.Id, MissionDifficulty.Normal);
        }
    }
}
