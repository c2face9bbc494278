using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tells the desktop now and then that somebody is there. Nothing has to be taken back, so a game that crashes leaves no screen awake.
/// A Wayland desktop does not listen to this, and goes by its own rules.
/// </summary>
internal sealed class ScreenWaker
{
    /// <summary>Shorter than any time after which a desktop dims its screen.</summary>
    private const int SECONDS_BETWEEN_SIGNS = 20;

    private const uint DISPLAY_REQUIRED = 2;

    private long m_lastSign;

    public void Poll()
    {
        if (m_lastSign != 0 && Stopwatch.GetElapsedTime(m_lastSign).TotalSeconds < SECONDS_BETWEEN_SIGNS)
            return;

        m_lastSign = Stopwatch.GetTimestamp();
        if (OperatingSystem.IsWindows())
            SetThreadExecutionState(DISPLAY_REQUIRED);
        else if (OperatingSystem.IsMacOS())
            Process.Start("caffeinate", ["-d", "-t", $"{SECONDS_BETWEEN_SIGNS + 5}"]).Dispose();
        else if (X11Buttons.FindDisplay() is not 0 and var display)
        {
            XResetScreenSaver(display);

            // The window library listens on this connection, but seldom sends.
            XFlush(display);
        }
    }

    [DllImport("kernel32.dll")]
    private static extern uint SetThreadExecutionState(uint state);

    [DllImport("libX11.so.6")]
    private static extern int XResetScreenSaver(nint display);

    [DllImport("libX11.so.6")]
    private static extern int XFlush(nint display);
}
