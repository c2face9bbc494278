namespace Engine;

/// <summary>One stereo output stream.</summary>
public interface ISpeaker
{
    /// <summary>
    /// Starts asking <paramref name="fill"/>, on another thread, for left and right samples in turn; false without a device.
    /// </summary>
    bool Open(int rate, Action<Span<float>> fill);

    void Close();
}
