namespace Builder.Sounds;

/// <summary>Loudness as people hear it, after ITU-R BS.1770: high tones count more, pauses don't count.</summary>
public static class Loudness
{
    /// <summary>Integrated loudness in LUFS.</summary>
    public static double Whole(Mix mix)
    {
        var blocks = Blocks(mix, 0.4, 0.1);
        var heard = blocks.Where(b => Lufs(b) > -70).ToList();
        if (heard.Count == 0)
            return -99;
        var gate = Lufs(heard.Average()) - 10;
        return Lufs(heard.Where(b => Lufs(b) > gate).Average());
    }

    /// <summary>The loudest <paramref name="window"/> seconds: 0.4 for an effect, 3 for a passage.</summary>
    public static double Loudest(Mix mix, double window = 0.4) => Lufs(Blocks(mix, window, 0.05).Max());

    private static double Lufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private static List<double> Blocks(Mix mix, double window, double step)
    {
        var heard = mix.Copy().Both(t => t.HighShelf(1499, 4).High(38.1, 0.5));
        int length = Tone.Count(window), hop = Tone.Count(step);
        var powers = new List<double>();
        for (var from = 0; from == 0 || from + length <= mix.Length; from += hop)
        {
            var sum = 0.0;
            for (var i = from; i < Math.Min(from + length, mix.Length); i++)
                sum += heard.Left.Data[i] * heard.Left.Data[i] + heard.Right.Data[i] * heard.Right.Data[i];
            powers.Add(sum / length);
        }
        return powers;
    }
}
