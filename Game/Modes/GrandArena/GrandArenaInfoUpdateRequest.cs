/*
 * Asks the server for the arena standing through a nested request, then brings the player's record
 * in line with the answer. The routine notes the result and fight id that it sends, and Settle
 * compares them with the record after the wait, since a fight can begin or end meanwhile. A result
 * is cleared only if it is unchanged and not Pending. A request that is given its answer directly
 * leaves the record alone.
 */
namespace Game.Modes;

/// <summary>Tells the server what has become of the last fight, and learns the player's place and opponents.</summary>
public sealed class GrandArenaInfoUpdateRequest(bool requestEnemy) : RequestTask
{
    public bool RequestEnemy => requestEnemy;

    /// <summary>Null until the answer is here.</summary>
    public GrandArenaInfo? ArenaInfo { get; private set; }

    /// <summary>Finishes without a server: with an answer, or with null as a failure.</summary>
    internal GrandArenaInfoUpdateRequest Answer(GrandArenaInfo? info)
    {
        ArenaInfo = info;
        FinishRequest(info == null ? RequestTaskResult.Failure : RequestTaskResult.Success);
        State = TaskState.Completed;
        return this;
    }

    protected override IEnumerator Routine()
    {
        if (DataSync.IsInit && PlayerData.WorkingCopy is { } player)
        {
            (GrandArenaState.ResultType, string?) sent = (player.GrandArenaState.Result, player.GrandArenaState.StateUId);
            var question = new GetGrandArenaInfoRequest(player.GrandArenaState, requestEnemy);
            yield return question;
            // The record is read anew, as the one from before the wait may have been replaced or
            // be gone. If it is gone, the request fails although the server has answered.
            if (question.IsSuccess && PlayerData.WorkingCopy is { GrandArenaState: var state })
            {
                ArenaInfo = question.ArenaInfo;
                if (ArenaInfo != null)
                    Settle(state, sent);
            }
        }

        FinishRequest(ArenaInfo == null ? RequestTaskResult.Failure : RequestTaskResult.Success);
    }

    private void Settle(GrandArenaState state, (GrandArenaState.ResultType, string?) sent)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        // The id counts as well as the result: two victories in a row differ only in the id.
        if ((state.Result, state.StateUId) != sent)
        {
            // A fight has ended meanwhile, of which the server knows nothing yet.
            if (state.CheckNews())
                GrandArenaStateObserverTask.ForceUpdate();
        }
        else if (state.Result != GrandArenaState.ResultType.Pending)
        {
            // Sent while Result still holds the outcome. Repick and None send nothing, but take
            // the new opponents below all the same.
            if (state.IsBattleResult)
                GameEventManager.SendEvent(new GrandArenaBattleEvent(state.Result));
            state.Result = GrandArenaState.ResultType.None;
            state.SelectedEnemyId = SharedConsts.INVALID_CLIENT_ID;
            state.EnemyIds = [.. ArenaInfo!.Enemies.OfType<PlayerLeaderboardInfo>().Select(enemy => enemy.ClientId)];
        }

        if (state.Lives < 0)
            state.Lives = GrandArenaState.ArenaConfig.Lives;
    }
}

public sealed class GetGrandArenaInfoRequest(GrandArenaState state, bool requestEnemy) : RemoteCallRequestTask
{
    public GrandArenaInfo? ArenaInfo { get; private set; }

    protected override void Request() => GrandArenaServiceProxy.RemoteInstance.GetGrandArenaInfo(state, requestEnemy, (info, code) =>
    {
        ArenaInfo = info;
        FinishRequest(code);
    });
}
