using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The heap from which decoders and the software driver take their memory.</summary>
internal static unsafe class NativeHeap
{
    private const int TRIM_THRESHOLD = -1, MMAP_THRESHOLD = -3;

    // Above what the driver takes and gives back in every frame, below a decoded picture or a piece of music.
    private const int LARGE_BYTES = 2 << 20, KEPT_BYTES = 8 << 20;

    /// <summary>
    /// Once it has seen a large block freed, the C library of most Linux systems keeps all such blocks for later, in a heap for each
    /// thread. After a start that decodes on every core, that is 200 MB which nobody uses again.
    /// </summary>
    public static void GiveBackLargeBlocks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address))
            return;

        var set = (delegate* unmanaged<int, int, int>)address;
        set(MMAP_THRESHOLD, LARGE_BYTES);
        set(TRIM_THRESHOLD, KEPT_BYTES);
    }
}
