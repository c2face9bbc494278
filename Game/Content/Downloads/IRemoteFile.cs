namespace Game.Content;

/// <summary>One file on its way from the content server. Its owner polls it; every member may be used while the transfer runs.</summary>
public interface IRemoteFile : IDisposable
{
    /// <summary>From 0 to 1; it is 1 only when the file has been checked.</summary>
    float Progress { get; }

    string LocalPath { get; }

    /// <summary>-1 until the server has told it.</summary>
    int Size { get; }

    int DownloadedSize { get; }
    bool Downloading { get; }
    bool GetInfoOnly { get; }
    RemoteFileBase.State CurrentState { get; }
    RemoteFileBase.Stats CurrentStats { get; }
    RemoteFileBase.Error LastError { get; }
    string LastErrorMessage { get; }

    /// <summary>Whether the file has failed but will start again by itself.</summary>
    bool CanAutoRetryOnFail();

    /// <summary>The four bytes of the local checksum as hex digits, in file order; empty while there are none.</summary>
    string GetCrc32();

    /// <summary>Starts or continues the transfer; with <paramref name="getInfoOnly"/> it only finds out what is left to fetch.</summary>
    void Download(bool getInfoOnly);

    int GetBytesPerSecond();

    /// <summary>Works only before the first start.</summary>
    bool ChangeUrl(string url);
}
