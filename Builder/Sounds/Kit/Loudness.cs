/*
 * Measures how loud a mix sounds by filtering a copy, summing the energy of both channels in short
 * steps and averaging it over overlapping windows. Whole averages the windows that pass two gates,
 * while Loudest takes the strongest one.
 */
namespace Builder.Sounds;

/// <summary>Loudness as people hear it, after ITU-R BS.1770: high tones count more, pauses don't count.</summary>
public static class Loudness
{
    /// <summary>Integrated loudness in LUFS.</summary>
    public static double Whole(Mix mix)
    {
        List<double> blocks = Blocks(mix, 0.4, 0.1);
        var heard = blocks.Where(b => Lufs(b) > -70).ToList();
        if (heard.Count == 0)
            return -99;
        // Powers are averaged, not decibels. The loudest block is never below that average, so the
        // second gate leaves at least one.
        double gate = Lufs(heard.Average()) - 10;
        return Lufs(heard.Where(b => Lufs(b) > gate).Average());
    }

    /// <summary>The loudest <paramref name="window"/> seconds: 0.4 for an effect, 3 for a passage.</summary>
    public static double Loudest(Mix mix, double window = 0.4) => Lufs(Blocks(mix, window, 0.05).Max());

    /// <summary>
    /// The tiny addend keeps silence finite, near -120.7.
    /// </summary>
    private static double Lufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private static List<double> Blocks(Mix mix, double window, double step)
    {
        Mix heard = mix.Copy().Both(t => t.HighShelf(1499, 4).High(38.1, 0.5));
        double[] sums = new double[mix.Length / Tone.Count(step) + 1];
        foreach ((int i, float[] chunk) in heard.Left.Data.Chunk(Tone.Count(step)).Index()
            .Concat(heard.Right.Data.Chunk(Tone.Count(step)).Index()))
            sums[i] += Energy(chunk);

        int steps = (int)Math.Round(window / step);
        // Ten whole steps give 11 sums, so windows of 4 start at 0 to 6 and leave out the partial
        // last step. A shorter sound still gets one window, divided by its full length.
        return [.. Enumerable.Range(0, Math.Max(1, sums.Length - steps))
            .Select(from => sums.Skip(from).Take(steps).Sum() / Tone.Count(window))];
    }

    private static double Energy(float[] samples)
    {
        double sum = 0.0;
        foreach (float sample in samples)
            sum += sample * sample;
        return sum;
    }
}
