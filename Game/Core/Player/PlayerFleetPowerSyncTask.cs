namespace Game.Core;

/// <summary>Notes the power of the player's ships in the record once a minute, for the server's lists.</summary>
public sealed class PlayerFleetPowerSyncTask : WatchTask
{
    public const float UpdateInterval = 60;

    private static TaskBase? s_task;

    public static void Start()
    {
        AccountScope.OnEnd(static () => s_task?.Stop());
        s_task?.Stop();
        s_task = new PlayerFleetPowerSyncTask().Run();
    }

    protected override IEnumerator Watch()
    {
        while (true)
        {
            if (GameCore.Instance?.Session is { IsValid: true } && PlayerData.WorkingCopy is { } player)
                player.PlayerFleetPower = player.HeroCollection.GetSummaryPower();
            yield return new WaitForRealTime(UpdateInterval);
        }
    }
}
