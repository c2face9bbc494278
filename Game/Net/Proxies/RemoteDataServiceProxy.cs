/*
 * Fetches three configuration records, and for each of them lets the caller ask about a revision
 * number instead of loading the whole record. Nothing is cached here: the caller keeps the record
 * and its revision.
 */
namespace Game.Net;

/// <summary>The configuration records, and whether a revision of one is the live one.</summary>
public sealed class RemoteDataServiceProxy
{
    public static RemoteDataServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "RemoteDataService/";

    public void GetGeneralData(Action<GeneralData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetGeneralData), [], callback);

    /// <summary>
    /// False is also what an unreadable answer gives, being the default of bool. It speaks about
    /// the revision only when the code is OK; with DataCorruption it says nothing.
    /// </summary>
    public void ValidateGeneralDataRevision(int revision, Action<bool, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(ValidateGeneralDataRevision), [revision], callback);

    public void GetArenaConfig(Action<ArenaConfig?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetArenaConfig), [], callback);

    public void ValidateArenaConfigRevision(int revision, Action<bool, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(ValidateArenaConfigRevision), [revision], callback);

    public void GetTitanConfig(Action<TitanConfig?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetTitanConfig), [], callback);

    public void ValidateTitanConfigRevision(int revision, Action<bool, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(ValidateTitanConfigRevision), [revision], callback);
}
