namespace Engine;

/// <summary>A sound in 16 bits, as its file has it: the channels in turn. As floats a piece of music would take 30 MB.</summary>
public sealed record Waveform(short[] samples, int rate, int channels)
{
    /// <summary>The sample that stands for the level 1.</summary>
    public const float FULL = 32768;

    /// <param name="levels">From -1 to 1.</param>
    public static Waveform FromLevels(float[] levels, int rate, int channels) =>
        new(Array.ConvertAll(levels, level => (short)Math.Clamp(MathF.Round(level * FULL), short.MinValue, short.MaxValue)), rate,
            channels);

    public float[] ToLevels() => Array.ConvertAll(samples, sample => sample / FULL);
}
