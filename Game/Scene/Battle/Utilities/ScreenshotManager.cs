namespace Game.Scene;

/// <summary>Takes a picture of the screen for a report.</summary>
public sealed class ScreenshotManager : Component
{
    private const int JPEG_QUALITY = 75;

    private SCREENSHOT_TYPE m_curScreenshottype = SCREENSHOT_TYPE.UB_FBALBUM;
    private byte[]? m_rawBytes;

    /// <summary>What a picture is for. Only the last kind takes one; nothing is uploaded from here.</summary>
    public enum SCREENSHOT_TYPE { UB_IMAGEHOST = 0, UB_FBALBUM = 1, UB_BYTES_ONLY_JPG = 2 }

    public bool Finished { get; private set; }

    /// <summary>The last picture as a JPEG file.</summary>
    public byte[]? GetRawBytes() => m_rawBytes;

    public IEnumerator MakeSshotAngGetBytes()
    {
        Finished = false;
        m_rawBytes = null;
        m_curScreenshottype = SCREENSHOT_TYPE.UB_BYTES_ONLY_JPG;
        return TakeAndUploadCoroutine();
    }

    /// <summary>Runs the present kind in the background.</summary>
    public void TakeAndUpload() => StartRoutine(TakeAndUploadCoroutine());

    public IEnumerator TakeAndUploadCoroutine()
    {
        yield return Wait.frameEnd;
        if (m_curScreenshottype == SCREENSHOT_TYPE.UB_BYTES_ONLY_JPG)
            m_rawBytes = Screen.Capture(ImageKind.Jpeg, JPEG_QUALITY);
        Finished = true;
    }
}
