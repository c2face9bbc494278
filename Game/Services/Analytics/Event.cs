using System.Text;

namespace Game.Services;

/// <summary>
/// One finished analytics event, and its way to the service. Saved is only its text, so that it is tried anew after a restart.
/// </summary>
public sealed class Event
{
    private const float ERROR_DELAY = 10, ERROR_DELAY_FOR_EXCEPTION = 0.5f, WAIT_ONLINE_DELAY = 5;
    private const int MAX_ERROR_COUNT = 5;
    private const string NAME_START = "{\"event_name\":\"";

    [Member(1)] private string m_json = "";

    private byte[]? m_bytes;
    private string? m_sign;
    private TaskBase? m_routine;

    public Event()
    {
    }

    public Event(string json) => m_json = json;

    public enum EState { Idle = 0, Working = 1, Failure = 2, Success = 3 }

    public string Json => m_json;
    public byte[] Bytes => m_bytes ??= Encoding.ASCII.GetBytes(m_json);
    public int Length => Bytes.Length;
    public string Sign => m_sign ??= SecurityUtils.HexToString(SecurityUtils.CalculateSHA(TAConfig.Instance.KeyBytes, Bytes));

    /// <summary>It reports what has just broken the game, so it doesn't wait for anything.</summary>
    public bool IsException { get; set; }

    public EState State { get; private set; }
    public bool IsIdle => State == EState.Idle;
    public bool IsDone => State is EState.Failure or EState.Success;

    /// <summary>All of the event that a log may hold: the rest has letters, promo codes and a part of the session's id.</summary>
    private string Name => m_json.StartsWith(NAME_START, StringComparison.Ordinal) ? m_json[NAME_START.Length..].Split('"')[0] : "?";

    /// <summary>Starts the upload.</summary>
    public void Send()
    {
        State = EState.Working;
        m_routine = DelegateTask.Run(SendRoutine());
    }

    public void Stop()
    {
        if (State != EState.Working)
            return;

        m_routine?.Stop();
        State = EState.Failure;
    }

    private IEnumerator SendRoutine()
    {
        for (int errors = 0; errors < MAX_ERROR_COUNT;)
        {
            if (!IsException)
            {
                yield return Wait.While(() => !EventManager.Instance.IsInit);
                while (EventManager.Instance.ClientAuthDone && !RemoteWebService.IsOnline)
                    yield return new WaitForRealTime(WAIT_ONLINE_DELAY);
            }

            // The port of a local server is known only when that is ready, and a server that is down costs no attempt.
            yield return Wait.While(() => TAConfig.Instance.PostAddress == null);
            TransferResponse answer = CreateRequest(TAConfig.Instance.PostAddress!);
            yield return answer;
            if (answer is { error: null, statusCode: >= 200 and < 300 })
            {
                KzLog.Info($"TAnalytics: sent successfully, event={Name}");
                State = EState.Success;
                yield break;
            }

            errors++;
            string error = answer.error?.Message ?? $"status {answer.statusCode}";
            KzLog.Info($"TAnalytics: error {errors}/{MAX_ERROR_COUNT}, event = {Name}, error = {error}");
            if (errors < MAX_ERROR_COUNT)
                yield return new WaitForRealTime(IsException && !EventManager.Instance.IsInit ? ERROR_DELAY_FOR_EXCEPTION : ERROR_DELAY);
        }

        State = EState.Failure;
    }

    private FleetwebResponse CreateRequest(string address)
    {
        var request = new TransferRequest(address) { Body = Bytes };
        request.Headers.Add(("Content-Type", "application/json"));
        request.Headers.Add(("Authorization", Sign));
        return new FleetwebResponse(request);
    }
}
