using System.Diagnostics;

namespace Engine;

/// <summary>
/// How long a script waits for something. It is over when both the game's clock and the wall's say so, since frames may run faster or
/// slower than time. On a busy machine the server and other players' games need longer than any script can know: <c>--patience N</c> gives
/// each wait at least N real seconds. One of 0 seconds says how things must be now.
/// </summary>
public sealed class Patience(float seconds)
{
    private readonly double m_end = Time.real + seconds;
    private readonly TimeSpan m_least = TimeSpan.FromSeconds(seconds > 0 ? Math.Max(seconds, Switches.Number("patience", 0d)) : 0);
    private readonly Stopwatch m_watch = Stopwatch.StartNew();

    public bool isOver => Time.real > m_end && m_watch.Elapsed > m_least;
}
