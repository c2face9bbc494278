namespace Engine;

/// <summary>Reads and writes media files. It needs no window and may be called on any thread; what can't be read gives null.</summary>
public interface ICodec
{
    Picture32? Decode(ReadOnlySpan<byte> file);

    byte[] Encode(Picture32 picture, ImageKind kind, int quality);

    /// <param name="linePixels">The font's ascent plus its descent, in pixels.</param>
    Glyph? Rasterise(ReadOnlySpan<byte> fontFile, int character, int linePixels);

    /// <summary>WAV, QOA or Ogg Vorbis.</summary>
    Waveform? DecodeSound(ReadOnlySpan<byte> file);

    byte[] EncodeSound(Waveform sound, SoundFormat format);
}

/// <summary>
/// A character's coverage, top row first. Its corner lies <c>left</c> of the pen and <c>belowAscent</c> under the top of the line.
/// </summary>
public sealed record Glyph(int width, int height, int left, int belowAscent, byte[] coverage);

/// <summary>Both have 16 bits; QOA takes a fifth of the room, for a little noise.</summary>
public enum SoundFormat { Wav, Qoa }
