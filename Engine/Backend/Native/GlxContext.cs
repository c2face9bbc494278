using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The OpenGL context of a window on an X server. The window library has no call that moves it to another thread.</summary>
internal sealed class GlxContext : IGpuContext
{
    private const string LIBRARY = "libGL.so.1";

    private readonly nint m_context = glXGetCurrentContext();
    private readonly nuint m_drawable = glXGetCurrentDrawable();

    /// <summary>The calling thread's; null where the window is not one of an X server.</summary>
    public static GlxContext? current =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(LIBRARY, out _) && glXGetCurrentDisplay() != 0 ? new GlxContext() : null;

    public nint display { get; } = glXGetCurrentDisplay();

    public void Enter() => glXMakeCurrent(display, m_drawable, m_context);

    public void Leave() => glXMakeCurrent(display, 0, 0);

    [DllImport(LIBRARY)]
    private static extern nint glXGetCurrentDisplay();

    [DllImport(LIBRARY)]
    private static extern nint glXGetCurrentContext();

    [DllImport(LIBRARY)]
    private static extern nuint glXGetCurrentDrawable();

    [DllImport(LIBRARY)]
    private static extern int glXMakeCurrent(nint display, nuint drawable, nint context);
}
