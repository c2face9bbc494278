using System.Buffers.Binary;
using Raylib_cs;

namespace Engine;

/// <summary>The codecs of the window library, and our own for writing JPEG, which it lacks.</summary>
internal sealed unsafe class NativeCodec : ICodec
{
    private const int SAMPLE_BITS = 16;
    private const int QOA_FRAME_SAMPLES = 5120;
    private const int QOA_HEADER_SIZE = 8;

    // The library compares a file's extension in one buffer for all threads: two at once write the wrong format, or nothing.
    private static readonly Lock s_exporting = new();

    public NativeCodec() => Raylib.SetTraceLogLevel(TraceLogLevel.Error);

    public Picture32? Decode(ReadOnlySpan<byte> file)
    {
        // Whatever kind is named, the library tells PNG from JPEG by the content.
        Image image;
        fixed (byte* type = ".png\0"u8, bytes = file)
            image = Raylib.LoadImageFromMemory((sbyte*)type, bytes, file.Length);
        if (image.Data == null)
            return null;

        var picture =
            new Picture32(image.Width, image.Height, GC.AllocateUninitializedArray<byte>(image.Width * image.Height * 4));
        CopyPixels(image, picture.pixels);
        Raylib.UnloadImage(image);
        return picture;
    }

    public byte[] Encode(Picture32 picture, ImageKind kind, int quality)
    {
        if (kind == ImageKind.Jpeg)
            return JpegWriter.Encode(picture, quality);

        fixed (byte* type = ".png\0"u8, bytes = picture.bytes)
        {
            var image = new Image
            {
                Data = bytes, Width = picture.width, Height = picture.height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            };
            int length;
            byte* file = Raylib.ExportImageToMemory(image, (sbyte*)type, &length);
            byte[] result = new ReadOnlySpan<byte>(file, length).ToArray();
            Raylib.MemFree(file);
            return result;
        }
    }

    public Glyph? Rasterise(ReadOnlySpan<byte> fontFile, int character, int linePixels)
    {
        GlyphInfo* info;
        fixed (byte* bytes = fontFile)
            info = Raylib.LoadFontData(bytes, fontFile.Length, linePixels, &character, 1, FontType.Default);
        if (info == null)
            return null;

        Image image = info->Image;
        Glyph? glyph = image.Data == null
            ? null
            : new Glyph(image.Width, image.Height, info->OffsetX, info->OffsetY,
                new Span<byte>(image.Data, image.Width * image.Height).ToArray());
        Raylib.UnloadFontData(info, 1);
        return glyph;
    }

    public Waveform? DecodeSound(ReadOnlySpan<byte> file)
    {
        ReadOnlySpan<byte> extension = file.StartsWith("qoaf"u8) ? ".qoa\0"u8 : file.StartsWith("OggS"u8) ? ".ogg\0"u8 : ".wav\0"u8;
        Wave wave;
        fixed (byte* type = extension, bytes = file)
            wave = Raylib.LoadWaveFromMemory((sbyte*)type, bytes, file.Length);
        if (wave.Data == null)
            return null;

        if (wave.SampleSize != SAMPLE_BITS)
            Raylib.WaveFormat(&wave, (int)wave.SampleRate, SAMPLE_BITS, (int)wave.Channels);
        int count = (int)(wave.SampleCount * wave.Channels);
        var waveform = new Waveform(new Span<short>(wave.Data, count).ToArray(), (int)wave.SampleRate, (int)wave.Channels);
        Raylib.UnloadWave(wave);
        return waveform;
    }

    public byte[] EncodeSound(Waveform sound, SoundFormat format) => format == SoundFormat.Qoa ? EncodeQoa(sound) : Export(sound, format);

    /// <summary>The library's own conversion goes through four floats a pixel, and takes longer than to decode a photograph.</summary>
    private static void CopyPixels(in Image from, Span<Color32> into)
    {
        int channels = from.Format switch
        {
            PixelFormat.UncompressedGrayscale => 1,
            PixelFormat.UncompressedGrayAlpha => 2,
            PixelFormat.UncompressedR8G8B8 => 3,
            _ => 4,
        };
        if (channels == 4)
        {
            new ReadOnlySpan<Color32>(from.Data, into.Length).CopyTo(into);
            return;
        }

        (int green, int blue) = channels == 3 ? (1, 2) : (0, 0);
        byte* pixel = (byte*)from.Data;
        for (int i = 0; i < into.Length; i++, pixel += channels)
            into[i] = new Color32(pixel[0], pixel[green], pixel[blue], channels == 2 ? pixel[1] : byte.MaxValue);
    }

    /// <summary>
    /// The encoder predicts each sample from those before it and gets the first ones wrong, which ticks whenever a loop starts over.
    /// So it first hears the sound's end, for one frame that is then cut off: each frame holds all that its decoding needs.
    /// </summary>
    private static byte[] EncodeQoa(Waveform sound)
    {
        short[] lead = new short[QOA_FRAME_SAMPLES * sound.channels];
        int heard = Math.Min(lead.Length, sound.samples.Length);
        sound.samples.AsSpan(^heard).CopyTo(lead.AsSpan(^heard));
        byte[] file = Export(sound with { samples = [.. lead, .. sound.samples] }, SoundFormat.Qoa);

        // The file's header ends with the number of samples, and a frame's header with the frame's size.
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(QOA_HEADER_SIZE - sizeof(int)), sound.samples.Length / sound.channels);
        int leadSize = BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(2 * QOA_HEADER_SIZE - sizeof(ushort)));
        return [.. file.AsSpan(0, QOA_HEADER_SIZE), .. file.AsSpan(QOA_HEADER_SIZE + leadSize)];
    }

    private static byte[] Export(Waveform sound, SoundFormat format)
    {
        // The library writes sounds to files only.
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            string file = Path.Combine(folder.FullName, format == SoundFormat.Qoa ? "sound.qoa" : "sound.wav");
            fixed (short* data = sound.samples)
            {
                uint frames = (uint)(sound.samples.Length / sound.channels);
                var wave = new Wave { SampleCount = frames, SampleRate = (uint)sound.rate, SampleSize = SAMPLE_BITS,
                    Channels = (uint)sound.channels, Data = data };
                lock (s_exporting)
                    Raylib.ExportWave(wave, file);
            }

            return File.ReadAllBytes(file);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
