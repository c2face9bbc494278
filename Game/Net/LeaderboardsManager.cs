namespace Game.Net;

/// <summary>
/// Collects the player's scores, and posts them to the server's boards every so often. The server keeps the highest post of each board;
/// of a few it adds the posts up.
/// </summary>
public sealed partial class LeaderboardsManager
{
    public static float s_defaultCheckCycle = 60;
    public static float s_shortCheckCycle = 1;

    private readonly Dictionary<Board, int> m_scores = [];
    private double m_lastSync;
    private bool m_useShortCheckCycle;
    private bool m_areDailyRatingsDue;
    private bool m_areGlobalRatingsDue;

    /// <summary>The server has not answered yet. What comes meanwhile waits for the next post.</summary>
    public bool IsPosting { get; private set; }

    /// <summary>Whether the server lacks a score.</summary>
    public bool IsBehind => IsPosting || m_scores.Count > 0 || m_areDailyRatingsDue || m_areGlobalRatingsDue
        || InboxManager.HasEvent(typeof(ScoreAddedMessage));

    /// <summary>Keeps the higher of this and what waits to be posted.</summary>
    public void PostScore(int score, LeaderboardType lbt, uint lbid, bool useShortCheckCycle)
    {
        // A player with no points at all stands on no board, and gets no prize for a last place.
        var board = new Board(lbt, lbid);
        if (score <= m_scores.GetValueOrDefault(board))
            return;

        m_scores[board] = score;
        m_useShortCheckCycle |= useShortCheckCycle;
        KzLog.Info($"Score saved at buffer: {score}:{lbt}");
    }

    public void PostScore(float score, LeaderboardType lbt, uint lbid, bool useShortCheckCycle) =>
        PostScore(int.CreateSaturating(MathF.Round(score)), lbt, lbid, useShortCheckCycle);

    /// <summary>Takes the player's present score on a board from his record, and with it his daily ratings.</summary>
    public void PostScore(LeaderboardType lbt, bool useShortCheckCycle)
    {
        if (GetPresentScore(lbt) is var (score, identifier))
            PostScore(score, lbt, identifier, useShortCheckCycle);
        else if (lbt == LeaderboardType.BattlePass)
            return;
        PostDailyLeaderboards();
    }

    /// <summary>
    /// Adds to what waits to be posted. Where the server adds the posts up, each goes through the inbox, which counts it once.
    /// </summary>
    public void IncrementScore(LeaderboardType lbt, uint lbid, bool useShortCheckCycle, int toAdd)
    {
        if (IsAddedUp(lbt))
        {
            InboxManager.AddEvent(new ScoreAddedMessage { Type = lbt, Identifier = lbid, Score = toAdd });
            return;
        }

        var board = new Board(lbt, lbid);
        int score = m_scores[board] = Saturating.Add(m_scores.GetValueOrDefault(board), toAdd);
        m_useShortCheckCycle |= useShortCheckCycle;
        KzLog.Info($"Score (incr) saved at buffer: {score}:{lbt}");
    }

    /// <summary>Forgets what has not been posted yet.</summary>
    public void DropScore(LeaderboardType lbt, uint lbid) => m_scores.Remove(new Board(lbt, lbid));

    /// <summary>Takes the daily totals of running events over with the next frame, however often it is asked to until then.</summary>
    public void PostDailyLeaderboards() => m_areDailyRatingsDue = true;

    /// <summary>The same for the totals that last as long as their event.</summary>
    public void PostGlobalEventRatings() => m_areGlobalRatingsDue = true;

    /// <summary>Once at the start of the game: all that the boards should know.</summary>
    public void InitialScoresPost()
    {
        (LeaderboardType, bool IsShort)[] boards =
        [
            (LeaderboardType.Power, false), (LeaderboardType.FullStars, false), (LeaderboardType.Factory, false),
            (LeaderboardType.EventContainer, false), (LeaderboardType.EventCrusadeGlobal, true),
            (LeaderboardType.EventCrusadeCurrentClans, true), (LeaderboardType.Flappy, false), (LeaderboardType.Cyberpunk, false),
                (LeaderboardType.CrewTotalLevel, false),
            (LeaderboardType.DestroyerWaves, false), (LeaderboardType.DestroyerPower, false), (LeaderboardType.BattlePass, false),
            (LeaderboardType.ImmortalBossCurrency, false), (LeaderboardType.SpringEventCurrency032022, false),
            (LeaderboardType.AncientEyeEventCurrency, false),
        ];
        foreach ((LeaderboardType type, bool isShort) in boards)
            PostScore(type, isShort);
        PostDailyLeaderboards();
        PostGlobalEventRatings();
    }

    public void Update(float deltaTime)
    {
        if (!DataSync.IsInit)
            return;

        BufferEventRatings();
        float cycle = m_useShortCheckCycle ? s_shortCheckCycle : s_defaultCheckCycle;
        if (Time.real - m_lastSync < cycle || !GameCore.IsOnline || DataSync.IsAnyLock)
            return;

        m_lastSync = Time.real;
        m_useShortCheckCycle = false;
        PostScores();
    }

    private static bool IsAddedUp(LeaderboardType type) =>
        type is LeaderboardType.ValentinesSent or LeaderboardType.ValentinesGot or LeaderboardType.ValentineBossDamage2022;

    private void PostScores()
    {
        if (IsPosting || m_scores.Count == 0)
            return;

        List<LeaderboardScore> batch = [.. m_scores.Select(
            entry => new LeaderboardScore { Score = entry.Value, Type = entry.Key.Type, Identifier = entry.Key.Identifier })];
        batch.ForEach(score => KzLog.Info($"Score sent to server: {score.Type}:{score.Identifier}:{score.Score}"));
        IsPosting = true;
        LeaderboardsServiceProxy.RemoteInstance.PostScores(batch, code =>
        {
            IsPosting = false;
            batch.ForEach(score => OnPosted(score, code));
        });
    }

    private void OnPosted(LeaderboardScore posted, ServerResponseCodes code)
    {
        if (code != ServerResponseCodes.OK)
        {
            KzLog.Warning($"Post events status: {code}");
            return;
        }

        // The score may have risen meanwhile.
        var board = new Board(posted.Type, posted.Identifier);
        if (m_scores.GetValueOrDefault(board) <= posted.Score)
            m_scores.Remove(board);
        KzLog.Info($"Score handled OK: {posted.Type}:{posted.Score}");
    }

    private readonly record struct Board(LeaderboardType Type, uint Identifier);
}
