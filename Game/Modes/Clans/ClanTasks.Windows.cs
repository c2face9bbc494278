/*
 * Runs what a player does with clans as routines that open windows and send requests, one step
 * after the other. A routine may first ask through ClanQuestion and stop if the player doesn't
 * accept; then it sends its request under a SpinnerTask and reads the result once that yield
 * returns. Results stay on the task, as Confirmed, Request or ResponseCode, for whoever started it
 * to read when the routine has ended. Several routines finish with
 * ClanDescriptionObserverTask.ForceUpdate, so that the clan description held there is asked for
 * anew.
 */
namespace Game.Modes;

/// <summary>A question with an answer that a routine can wait for.</summary>
/// <param name="key">Of the text.</param>
public sealed class ClanQuestion(string key, params object?[] parameters)
{
    /// <summary>
    /// False until the player accepts, so it means something only after the task from Ask has
    /// ended. Closing the window in another way leaves it false.
    /// </summary>
    public bool IsAccepted { get; private set; }

    public TaskBase Ask() => new WindowTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = key;
        dialog.OnAcceptClick = () => IsAccepted = true;
        dialog.SetParams(parameters);
    });

    /// <summary>Only says something, and waits until it is read.</summary>
    public static TaskBase Tell(string key, params object?[] parameters) => new WindowTask<MessageWindow>(message =>
    {
        message.MessageKey = key;
        message.SetParams(parameters);
    });
}

/// <summary>Joins a clan, or asks to.</summary>
public sealed class JoinClanTask(int clanId, ClanType clanType) : TaskBase
{
    protected override IEnumerator Routine()
    {
        var request = new JoinClanRequest(clanId);
        yield return new SpinnerTask(request);
        // An open clan takes the player in at once, so only a closed one calls for the message
        // that a request was sent.
        if (request.IsSuccess && clanType == ClanType.Closed)
            yield return ClanQuestion.Tell("ClanWindow_RequestSent");
        else if (request.ResponseCode == ServerResponseCodes.CantEnterClanAtWar)
            yield return ClanQuestion.Tell("Error_CantEnterClanAtWar");
        // Reached after success and failure alike: the request itself forces an update only when
        // it is refused.
        ClanDescriptionObserverTask.ForceUpdate();
    }
}

/// <summary>Leaves a clan, or removes it when the player is alone in it.</summary>
public sealed class LeaveClanTask(PlayerClanDescription clan) : TaskBase
{
    /// <summary>
    /// Holds only the answer to the question. A leader at war can accept and still be stopped
    /// before anything is sent; MyClanInfoRequest is then null.
    /// </summary>
    public bool Confirmed { get; private set; }
    public GetClanDescriptionRequest? MyClanInfoRequest { get; private set; }

    /// <summary>
    /// Wider than IsInBattles: it also holds while the clan prepares and when the player is
    /// skipping. In Preparing, a leader can't remove the clan, yet a member gets the plain
    /// question. Without war info both are false.
    /// </summary>
    private static bool IsAtWar => ClanWarStateObserverTask.ClanWarInfo is { State: not EClanWarState.Idle, IsClanAtWar: true };

    /// <summary>
    /// Whoever leaves now joins no other clan before the battles are over. While the clan only prepares, or fights without him, he may.
    /// </summary>
    private static bool IsInBattles =>
        ClanWarStateObserverTask.ClanWarInfo is { State: EClanWarState.Battle, IsClanAtWar: true, IsSkipping: false };

    protected override IEnumerator Routine()
    {
        // A leader can't simply leave. With other members he must first hand the clan over; alone,
        // he removes it.
        bool removes = clan.Role == ClanMemberRole.Leader;
        if (removes && clan.MemberCount > 1)
        {
            yield return ClanQuestion.Tell("ClanWindow_MustChangeLeaderBeforeLeaving");
            yield break;
        }

        var question = new ClanQuestion(removes ? "ClanWindow_LeaveAndRemoveClanConfirmation"
            : IsInBattles ? "ClanWindow_LeaveClanAtWarConfirmation" : "ClanWindow_LeaveClanConfirmation");
        yield return question.Ask();
        Confirmed = question.IsAccepted;
        if (!Confirmed)
            yield break;

        // War bars only the removal. A member who leaves during battles has been warned by the
        // question and may go on.
        if (removes && IsAtWar)
        {
            yield return ClanQuestion.Tell("ClanWindow_CantRemoveDuringWar");
            yield break;
        }

        RemoteCallRequestTask request = removes ? new RemoveClanRequest() : new LeaveClanRequest();
        MyClanInfoRequest = new GetClanDescriptionRequest();
        // The order matters: the description is asked for after the leaving has finished, so it
        // shows the player's clan as it is then. One spinner covers both requests.
        yield return new SpinnerTask(new DelegateTask(InTurn(request, MyClanInfoRequest)));
        if (removes && !request.IsSuccess)
            yield return ClanQuestion.Tell("ClanWindow_FailedToRemoveClan");
        ClanDescriptionObserverTask.ForceUpdate();
    }

    private static IEnumerator InTurn(params TaskBase[] tasks)
    {
        foreach (TaskBase task in tasks)
            yield return task;
    }
}

/// <summary>Founds a clan, which costs once the server has noted it, or changes the player's own.</summary>
public sealed class CreateClanOrChangeParametersTask(string name, string message, ClanType clanType) : TaskBase
{
    public enum Mode { Create = 0, Update = 1 }

    /// <summary>
    /// To be set before the task runs; without that it is Create.
    /// </summary>
    public Mode CurrentMode { get; set; }
    public string Name => name;
    public string Message => message;
    public ClanType ClanType => clanType;
    public ServerResponseCodes ResponseCode { get; private set; }

    protected override IEnumerator Routine()
    {
        RemoteCallRequestTask request = CurrentMode == Mode.Create ? new CreateClanRequest(name, message, clanType)
            : new UpdateClanParametersRequest(name, message, clanType);
        yield return new SpinnerTask(request);
        ResponseCode = request.ResponseCode;
        // Needed after success too, since neither request forces an update then.
        ClanDescriptionObserverTask.ForceUpdate();
    }
}

/// <summary>Makes a member an officer, or an officer a member.</summary>
public sealed class SetOfficerTask(int clientId, bool isOfficer) : TaskBase
{
    public SetOfficerRequest Request { get; } = new(clientId, isOfficer);

    protected override IEnumerator Routine()
    {
        yield return new SpinnerTask(Request);
    }
}

/// <summary>Hands the clan over to another member.</summary>
public sealed class ChangeLeaderTask(int clientId, string name) : TaskBase
{
    public bool Confirmed { get; private set; }
    /// <summary>
    /// Made along with the task but sent only after the player accepts, so Confirmed should be read
    /// before its result.
    /// </summary>
    public ChangeLeaderRequest Request { get; } = new(clientId);

    protected override IEnumerator Routine()
    {
        var question = new ClanQuestion("ClanWindow_ChangeLeaderConfirmation", name);
        yield return question.Ask();
        Confirmed = question.IsAccepted;
        if (!Confirmed)
            yield break;

        yield return new SpinnerTask(Request);
        ClanDescriptionObserverTask.ForceUpdate();
    }
}

/// <summary>
/// Puts a member out of the clan once the player has confirmed it by name; otherwise Request stays
/// unsent.
/// </summary>
public sealed class RemoveFromClanTask(int clientId, string name) : TaskBase
{
    public bool Confirmed { get; private set; }
    public RemoveFromClanRequest Request { get; } = new(clientId);

    protected override IEnumerator Routine()
    {
        var question = new ClanQuestion("ClanWindow_RemovePlayerConf", name);
        yield return question.Ask();
        Confirmed = question.IsAccepted;
        if (Confirmed)
            yield return new SpinnerTask(Request);
    }
}

/// <summary>Gives another member blueprints, or says that there are none to give.</summary>
public sealed class GiveBlueprintsTask(int clanMemberId, string senderName, int blueprintId, int blueprintCount) : TaskBase
{
    protected override IEnumerator Routine()
    {
        // Zero or less ends here, before any question or request.
        if (blueprintCount <= 0)
        {
            yield return ClanQuestion.Tell("ClanExchangeWindow_NoBlueprints");
            yield break;
        }

        var question = new ClanQuestion("ClanExchangeWindow_GiveRequest", blueprintCount);
        yield return question.Ask();
        if (!question.IsAccepted)
            yield break;

        yield return new SpinnerTask(new GiveBlueprintsRequest(clanMemberId, senderName, blueprintId, blueprintCount));
        ClanDescriptionObserverTask.ForceUpdate();
    }
}
