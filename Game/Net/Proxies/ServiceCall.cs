namespace Game.Net;

/// <summary>The three forms in which a proxy's caller hears an answer: the code alone, the raw body, or a typed result.</summary>
public static class ServiceCall
{
    public static void Code(string url, object?[] parameters, Action<ServerResponseCodes>? callback, bool ignoreSession = false) =>
        RemoteWebService.CreateAsyncRequest(url, RequestBody.Frame(parameters), callback, ignoreSession);

    public static void Raw(string url, object?[] parameters, Action<byte[]?, ServerResponseCodes>? callback, bool ignoreSession = false) =>
        RemoteWebService.CreateAsyncRequest(url, RequestBody.Frame(parameters), callback, ignoreSession);

    /// <summary>No body gives the default of the type; one that can't be read gives it with <c>DataCorruption</c>.</summary>
    public static void Typed<T>(string url, object?[] parameters, Action<T?, ServerResponseCodes>? callback, bool ignoreSession = false) =>
        Raw(url, parameters, (body, code) =>
        {
            if (callback == null)
                return;

            T? result = default;
            try
            {
                result = Rududa.Deserialize<T>(body ?? []);
            }
            catch (Exception error)
            {
                KzLog.Error($"The answer of {url} is no {typeof(T).ReadableName()}: {error.Message}");
                code = ServerResponseCodes.DataCorruption;
            }

            callback(result, code);
        }, ignoreSession);
}
