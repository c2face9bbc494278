using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The system's default sound device.</summary>
internal sealed unsafe class NativeSpeaker : ISpeaker
{
    // What the library's own panning leaves of a stream in the middle.
    private const float CENTRE_GAIN = 0.6875f;

    private static Action<Span<float>>? s_fill;

    private AudioStream? m_stream;

    public bool Open(int rate, Action<Span<float>> fill)
    {
        // Without a sound card the system's library fills the console with complaints before it gives up.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && !HasSoundServer())
            return false;

        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
            return false;

        s_fill = fill;
        AudioStream stream = Raylib.LoadAudioStream((uint)rate, sizeof(float) * 8, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / CENTRE_GAIN);
        Raylib.PlayAudioStream(stream);
        m_stream = stream;
        return true;
    }

    public void Close()
    {
        if (m_stream is not { } stream)
            return;

        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        m_stream = null;
    }

    private static bool HasSoundServer() =>
        Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } folder && Directory.Exists(Path.Combine(folder, "pulse"));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => s_fill?.Invoke(new Span<float>(buffer, (int)frames * 2));
}
