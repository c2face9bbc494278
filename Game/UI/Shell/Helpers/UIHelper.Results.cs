namespace Game.UI;

// What the pages share that show how a battle or a season has ended.
public static partial class UIHelper
{
    /// <inheritdoc cref="ArenaLeagueReward.Find"/>
    public static void GetRewardByRank(IEnumerable<ArenaLeagueReward>? rewards, int rank, out ArenaLeagueReward? reward,
        out int bracketStart) =>
        reward = ArenaLeagueReward.Find(rewards, rank, out bracketStart);

    /// <summary>Keeps the button hidden until there is a recording of the battle to show.</summary>
    public static IEnumerator ReplaykitRecordingViewRoutine(UIButton2? playButton)
    {
        SetActiveIfNotNull(playButton, false);
        if (!playButton || !ReplayBase.Instance.IsSupported)
            yield break;

        while (!ReplayBase.Instance.CanShowRecording)
            yield return null;
        playButton.OnAction = ReplayBase.Instance.ShowRecording;
        SetActiveIfNotNull(playButton, true);
    }
}
