namespace Game.Core;

/// <summary>A record of which the server keeps numbered revisions.</summary>
public interface IVersioned
{
    int Revision { get; set; }

    /// <summary>The time of the last commit that the server has taken, in UTC ticks. Only that commit had it.</summary>
    long Ts { get; set; }

    /// <summary>Whether a copy that was found on the device may be used.</summary>
    bool IsValid { get; }

    /// <summary>The server has no copy, and so may be another than the one that the record has followed.</summary>
    void BeginOnNewServer() => Revision = 0;
}
