// Shell: takes every score and posts nothing.
namespace Game.Net;

/// <summary>Posts the player's scores to the server.</summary>
public sealed class LeaderboardsManager
{
    public static float s_defaultCheckCycle = 60;
    public static float s_shortCheckCycle = 5;

    public void PostScore(LeaderboardType type, int id = 0)
    {
    }

    public void Update(float deltaTime)
    {
    }
}
