namespace Game.Content;

/// <summary>Ends one step of a transfer and fails its file.</summary>
internal sealed class TransferException(RemoteFileBase.Error error, string detail = "") : Exception($"{error} {detail}")
{
    public RemoteFileBase.Error Error { get; } = error;

    /// <summary>Becomes the file's error message.</summary>
    public string Detail { get; } = detail;
}
