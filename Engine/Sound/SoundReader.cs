namespace Engine;

internal sealed class SoundReader() : AssetReader(AssetKind.Sound, typeof(AudioClip))
{
    private const int ANY_RATE = 44100;

    public override object Decode(byte[] bytes) =>
        Backend.codec.DecodeSound(bytes) ?? throw new InvalidDataException("it is no WAV, QOA or Ogg file");

    /// <summary>Music has megabytes, which take longer to read and to check than a frame lasts.</summary>
    public override object DecodeLater(Func<byte[]> read, string path) =>
        new Deferred<Waveform>(() => AudioClip.Checked((Waveform)Decode(read())), () => new Waveform([], ANY_RATE, 1), path);

    public override EngineObject Make(object decoded, string path, ContentReport report) =>
        decoded is Deferred<Waveform> late ? new AudioClip(late) : new AudioClip((Waveform)decoded);

    public override bool Reload(EngineObject living, object decoded, string path, ContentReport report)
    {
        ((AudioClip)living).Replace((Waveform)decoded);
        return true;
    }
}

/// <summary><c>sound</c> in a template: an object with an <see cref="AudioSource"/>.</summary>
internal sealed class SoundElement() : TemplateElement("sound")
{
    public override void Create(TemplateNode node) => node.Add<AudioSource>();
}
