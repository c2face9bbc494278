/*
 * Prints one row of measurements for each sound, from files on disk and from clips in the bundles.
 * Run collects both in one list, writes only the packed clips to the folder as WAV, and has a
 * SoundProfile made of each for Describe to format.
 */
using static System.FormattableString;

namespace Builder.Sounds;

/// <summary>For judging sounds without ears, or with them outside the game.</summary>
public sealed class SoundsVerb : IVerb
{
    /// <summary>
    /// Neighbours pair up as bands, so six edges give five columns; the header in Run names the
    /// lower edges and must change with them.
    /// </summary>
    private static readonly double[] s_bands = [0, 110, 400, 1600, 6400, 24000];

    public string Name => "sounds";
    public string Help =>
        "FOLDER [WORD | FILE.wav …]  saves the packed clips with one of the words in their path as WAV, and measures them and the files";

    public int Run(string[] arguments)
    {
        // Words from the first "--" on are left to OpenBundles, which gets the whole array.
        if (arguments.TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).ToArray() is not [var folder, .. var words])
            return Verb.Fail($"{Name} {Help}");

        Verb.OpenBundles(arguments);
        Directory.CreateDirectory(folder);
        List<(string Name, Waveform Sound)> sounds =
            [.. words.Where(File.Exists).Select(file => (file, Backend.codec.DecodeSound(File.ReadAllBytes(file))!))];
        // Without words every clip is taken. Words that name files filter here too, by a
        // case-sensitive match within the path.
        foreach (string path in Assets.Paths(AssetKind.Sound).Where(path => words.Length == 0 || words.Any(path.Contains)))
        {
            sounds.Add((Path.GetFileNameWithoutExtension(path),
                Backend.codec.DecodeSound(Assets.bundles.First(bundle => bundle.Has(path)).ReadBytes(path))!));
            File.WriteAllBytes(Path.Combine(folder, sounds[^1].Name + ".wav"),
                Backend.codec.EncodeSound(sounds[^1].Sound, SoundFormat.Wav));
        }

        Console.WriteLine($"{"",-20} loudest  whole   peak attack length centre  drift  tonal   seam  dB from 0, 110, 400, 1600, 6400 Hz");
        // Profiles are computed in parallel, but AsOrdered keeps the rows in the list's order.
        foreach (string line in sounds.AsParallel().AsOrdered().Select(sound => Describe(sound.Name, new SoundProfile(sound.Sound))))
            Console.WriteLine(line);
        return 0;
    }

    private static string Describe(string name, SoundProfile heard) =>
        Invariant($"{name,-21}{heard.Loudest,7:F1}{heard.Whole,7:F1}{heard.Peak,7:F1}{heard.Attack,7:F2}{heard.Length,7:F2}")
        + Invariant($"{heard.Centre,7:F0}{heard.Drift,7:F2}{heard.Tonality,7:F2}{heard.Seam,7:F2} ")
        + string.Concat(s_bands.Zip(s_bands.Skip(1), (from, to) => Invariant($"{heard.Band(from, to),4:F0}")));
}
