/*
 * Hands out three configuration records as ready-made bytes, each paired with a check that tells a
 * client whether the revision it holds is still current.
 */
namespace Server;

/// <summary>The configuration records, and whether a revision of one is the live one.</summary>
[WithoutRecord]
public sealed class RemoteDataService : Service
{
    /// <summary>
    /// Looked up on every access, so a new publication shows from the next call on, even between a
    /// check and its download.
    /// </summary>
    private Publication Published => State.Publisher.Current;

    public ReadyReply<GeneralData> GetGeneralData() => new(Published.General.Bytes);

    public Reply<bool> ValidateGeneralDataRevision([UpTo(int.MaxValue)] int revision) => Published.General.IsCurrent(revision);

    public ReadyReply<ArenaConfig> GetArenaConfig() => new(Published.Arena.Bytes);

    public Reply<bool> ValidateArenaConfigRevision([UpTo(int.MaxValue)] int revision) => Published.Arena.IsCurrent(revision);

    public ReadyReply<TitanConfig> GetTitanConfig() => new(Published.Titan.Bytes);

    public Reply<bool> ValidateTitanConfigRevision([UpTo(int.MaxValue)] int revision) => Published.Titan.IsCurrent(revision);
}
