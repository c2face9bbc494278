namespace Server;

/// <summary>One state of the whole configuration. It never changes, so a call may keep it while the next one is published.</summary>
public sealed record Publication(RemoteContent Content, PublishedRecord General, PublishedRecord Arena, PublishedRecord Titan);

/// <summary>One record of it, as every player gets it.</summary>
/// <param name="IsEdited">The record has changed under the same revision, so that this no longer tells which copy a player has.</param>
public sealed record PublishedRecord(byte[] Bytes, int Revision, bool IsEdited)
{
    public bool IsCurrent(int revision) => revision == Revision && !IsEdited;
}
