namespace Engine;

/// <summary>What a routine yields to go on later than in the next frame.</summary>
public abstract class Wait
{
    /// <summary>Until this frame's picture is complete and not yet shown.</summary>
    public static Wait frameEnd { get; } = new Condition(() => false);

    /// <summary>A routine reads this once per frame, from the frame after it yielded.</summary>
    public virtual bool waiting => false;

    public static Wait Seconds(float scaled) => new Timed(scaled, real: false);

    public static Wait RealSeconds(float seconds) => new Timed(seconds, real: true);

    public static Wait While(Func<bool> condition) => new Condition(condition);

    /// <summary>A routine counts the time from its own yield, so one of these may be kept and shared.</summary>
    internal sealed class Timed(float seconds, bool real) : Wait
    {
        private readonly double m_made = real ? Time.real : Time.now;

        public double clock => real ? Time.real : Time.now;

        public override bool waiting => WaitsSince(m_made);

        public bool WaitsSince(double start) => clock + Time.TOLERANCE < start + seconds;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        public override bool waiting => condition();
    }
}
