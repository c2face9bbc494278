namespace Game.Modes;

// Who holds the mine. The player's own time there is limited, and so is that of each enemy.
public sealed partial class MineState
{
    private TaskBase? m_enemyRequest;

    private int LatestNextEnemyTs =>
        TimeManager.CurrentTime + Math.Max(MineData?.EnemyChangeMinDelay ?? 0, MineData?.EnemyChangeMaxDelay ?? 0) * MINUTE;

    /// <summary>What was drawn for the mine stands in its timer.</summary>
    private int LatestCaptureTs => TimeManager.CurrentTime + TimersInfo.GetLength(CaptureTimerId);

    public bool IsEnemyRequestActive => m_enemyRequest is { HasFinished: false };

    public void RequestEnemyIfNone()
    {
        if (Owned)
        {
            KzLog.Error("Enemy requested for a mine owned by the player");
            return;
        }

        if (TimeManager.CurrentTime >= NextEnemyTs)
            Enemy = null;
        if (Enemy == null && !IsEnemyRequestActive)
            m_enemyRequest = DelegateTask.Run(FindEnemy());
    }

    /// <summary>Says when the player loses the mine that he holds.</summary>
    public void UpdateAttackTimers()
    {
        if (!Owned)
            TimerManager.RemoveTimer(CaptureTimerId);
        else if (!TimersInfo.TimerExists(CaptureTimerId) && !TimersInfo.NotificationExists(CaptureTimerId))
            StartCapture();

        TimerManager.Handlers.RemoveCompletedHandler(ATTACK_SOURCE, OnAttackTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToBack(ATTACK_SOURCE, OnAttackTimerCompleted);
    }

    /// <summary>Somebody takes the mine back.</summary>
    public void OnAttackTimerCompleted(CompletedTimerData data)
    {
        if (data.id != CaptureTimerId || !IsValid)
            return;

        MailStored();
        Owned = false;
        Enemy = null;
        RateBuff = 0;
        RequestEnemyIfNone();
        UpdateResourceTimer();
        DeleteFullMails();
    }

    /// <summary>Ends the mine. The caller takes the state out of its list.</summary>
    public void ShutdownMine()
    {
        DeleteFullMails();
        MailStored();
        TimerManager.RemoveTimer(ResourceTimerId);
        TimerManager.RemoveTimer(CaptureTimerId);
        TimerManager.Handlers.RemoveCompletedHandler(RESOURCE_SOURCE, OnResourceTimerCompleted);
        TimerManager.Handlers.RemoveCompletedHandler(ATTACK_SOURCE, OnAttackTimerCompleted);
    }

    /// <summary>The mine is the player's from now on.</summary>
    internal void Capture()
    {
        ArmyBuff = 0;
        Enemy = null;
        Owned = true;
        UpdateAttackTimers();
        UpdateResourceTimer();
    }

    /// <summary>Both bounds, in minutes and in any order, can be drawn.</summary>
    private static int DrawSeconds(int minutes, int otherMinutes) =>
        RandomStatic.Next(Math.Min(minutes, otherMinutes) * MINUTE, Math.Max(minutes, otherMinutes) * MINUTE + 1);

    private void StartCapture()
    {
        int length = MineData is { } mine ? DrawSeconds(mine.CaptureMinDelay, mine.CaptureMaxDelay) : 0;
        TimerManager.AddTimer(ATTACK_SOURCE, length, Perk.None, CaptureTimerId);
        CaptureTs = TimeManager.CurrentTime + length;
        if (GameplayEvents.GetEvents(EventTimeState.Now).Find(running => running.ServerId == EventId) is { } opener)
            CaptureTs = Math.Min(CaptureTs, TimeManager.UtcToLocal(int.CreateSaturating(opener.EndUnixTime)));
    }

    private IEnumerator FindEnemy()
    {
        if (MineData is not { } mine)
            yield break;

        float power = Me.HeroCollection.GetDefaultPower();
        var request = new GetMineEnemyRequest((int)(power * mine.EnemyMinPowerCoeff), (int)(power * mine.EnemyMaxPowerCoeff));
        yield return request;
        if (request.Result != RequestTaskResult.Success || Owned)
            yield break;

        Enemy = request.PlayerInfo;
        if (Enemy != null)
            NextEnemyTs = TimeManager.CurrentTime + DrawSeconds(mine.EnemyChangeMinDelay, mine.EnemyChangeMaxDelay);
    }
}
