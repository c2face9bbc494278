namespace Game.Scene;

/// <summary>Takes a picture of the screen for a report.</summary>
public sealed class ScreenshotManager : Component
{
    private const int JPEG_QUALITY = 75;

    private byte[]? m_rawBytes;

    public bool Finished { get; private set; }

    /// <summary>The last picture as a JPEG file.</summary>
    public byte[]? GetRawBytes() => m_rawBytes;

    public IEnumerator MakeSshotAngGetBytes()
    {
        (Finished, m_rawBytes) = (false, null);
        yield return Wait.frameEnd;
        (m_rawBytes, Finished) = (Screen.Capture(ImageKind.Jpeg, JPEG_QUALITY), true);
    }
}
