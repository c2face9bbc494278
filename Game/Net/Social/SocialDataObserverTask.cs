// Shell: asking the server.
namespace Game.Net;

/// <summary>Keeps the attached platform account up to date.</summary>
public sealed class SocialDataObserverTask
{
    public static float s_failureDelay = 5;

    /// <summary>Null until it has been received.</summary>
    public static SocialAggregator? Data { get; set; }
}
