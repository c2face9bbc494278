// Shell: takes every score and posts nothing.
namespace Game.Net;

/// <summary>Posts the player's scores to the server.</summary>
public sealed class LeaderboardsManager
{
    public void PostScore(LeaderboardType type, int id = 0)
    {
    }
}
