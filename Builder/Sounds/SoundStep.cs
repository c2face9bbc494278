/*
 * Turns the tracks and sound effects into encoded files. Run pairs each output path with a
 * function that makes its bytes, then passes both to the cache and emits the result under sounds.
 * Nothing is synthesised while the list is built, because the functions are only handed on.
 */
namespace Builder.Sounds;

/// <summary>Synthesises every effect and track.</summary>
public sealed class SoundStep : IBuildStep
{
    public BuildStage Stage => BuildStage.Aside;

    public void Run(ContentBuild build)
    {
        GeneratorCache cache = build.Cache(["Engine/Backend/Native/NativeCodec.cs"]);

        // The tracks take longest, so they come first.
        List<(string Path, Func<byte[]> Make)> clips =
        [
            .. Tracks.All.Select(track => ($"music/{track.Method.Name.ToLowerInvariant()}.qoa",
                (Func<byte[]>)(() => Encode(track().Render())))),
            .. Library.Effects.SelectMany(effect => Enumerable.Range(0, effect.Takes)
                .Select(take => ($"clips/{effect.ClipName(take)}.qoa",
                    (Func<byte[]>)(() => Encode(effect.Make(take)))))),
        ];
        build.ForEach("sounds", clips, clip => build.Emit($"sounds/{clip.Path}", cache.Get(clip.Path, clip.Make)));
    }

    private static byte[] Encode(Mix mix)
    {
        // Left and right alternate, so frame 3 lands at 6 and 7 and the array needs twice the
        // length of the mix.
        float[] samples = new float[mix.Length * 2];
        for (int i = 0; i < mix.Length; i++)
        {
            samples[2 * i] = mix.Left.Data[i];
            samples[2 * i + 1] = mix.Right.Data[i];
        }

        return Backend.codec.EncodeSound(Waveform.FromLevels(samples, Tone.RATE, 2), SoundFormat.Qoa);
    }
}
