// Shell: takes every score and posts nothing.
namespace Game.Net;

/// <summary>Collects the player's scores, and posts them to the server's boards every so often.</summary>
public sealed class LeaderboardsManager
{
    public static float s_defaultCheckCycle = 60;
    public static float s_shortCheckCycle = 5;

    /// <summary>Keeps the higher of this and what waits to be posted.</summary>
    public void PostScore(int score, LeaderboardType lbt, uint lbid, bool useShortCheckCycle)
    {
    }

    public void PostScore(float score, LeaderboardType lbt, uint lbid, bool useShortCheckCycle) =>
        PostScore(int.CreateSaturating(MathF.Round(score)), lbt, lbid, useShortCheckCycle);

    /// <summary>Takes the player's present score on a board from his record, and with it his daily ratings.</summary>
    public void PostScore(LeaderboardType lbt, bool useShortCheckCycle)
    {
    }

    public void IncrementScore(LeaderboardType lbt, uint lbid, bool useShortCheckCycle, int toAdd)
    {
    }

    public void PostDailyLeaderboards()
    {
    }

    public void PostGlobalEventRatings()
    {
    }

    /// <summary>Once at the start of the game: all that the boards should know.</summary>
    public void InitialScoresPost()
    {
    }

    public void Update(float deltaTime)
    {
    }
}
