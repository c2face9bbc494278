namespace Server;

/// <summary>The configuration records, and whether a revision of one is the live one.</summary>
public sealed class RemoteDataService : Service
{
    public Reply<GeneralData> GetGeneralData() => State.Content.General;

    public Reply<bool> ValidateGeneralDataRevision(int revision) => revision == State.Content.General.Revision;

    public Reply<ArenaConfig> GetArenaConfig() => State.Content.Arena;

    public Reply<bool> ValidateArenaConfigRevision(int revision) => revision == State.Content.Arena.Revision;

    public Reply<TitanConfig> GetTitanConfig() => State.Content.Titan;

    public Reply<bool> ValidateTitanConfigRevision(int revision) => revision == State.Content.Titan.Revision;
}
