namespace Game.Worlds;

// The player's ship stops beside another one to talk, or to be robbed.
public sealed partial class EpisodeMap
{
    /// <summary>How near a ship comes to another one.</summary>
    public const float PARKED = 15;

    private const float PAUSE = 0.3f;

    private TaskBase? m_parkingTask;
    private WindowTask? m_parkingCover;

    /// <summary>The ship is on its way to another one, and the player can do nothing meanwhile.</summary>
    public bool IsParking => m_parkingCover is { HasFinished: false, IsStopping: false };

    /// <param name="unparkTrigger">The ships stay together until it fires.</param>
    public void ParkToShip(NodeMapShip targetShip, TriggerTask? unparkTrigger, Action onParked, Action? onUnparked)
    {
        if (Ship.Alive() is not { } ship)
            return;
        if (ship == targetShip)
        {
            KzLog.Error("Can't park to yourself");
            return;
        }

        m_parkingTask?.Stop();
        var cover = new WindowTask<ColliderWindow>();
        m_parkingCover = cover;
        m_parkingTask = new DelegateTask(Park(ship, targetShip, cover, unparkTrigger, onParked, onUnparked))
        {
            OnCompletedCallback = Finish,
            OnStoppedCallback = Finish,
        };
        m_parkingTask.Run();

        void Finish(TaskBase task)
        {
            cover.Stop();
            unparkTrigger?.Stop();
        }
    }

    private static IEnumerator Park(
        NodeMapShip ship, NodeMapShip target, TaskBase cover, TriggerTask? unparkTrigger, Action onParked, Action? onUnparked)
    {
        ship.ResetDestination();
        ship.SetTargetAngle(Beside());
        cover.Run();
        ship.SetDestination(Beside(), turnInPlace: true);
        while (target && ship.HasDestination && Vector3.Distance(ship.Position, Beside()) > PARKED)
        {
            ship.SetDestination(Beside(), turnInPlace: false);
            yield return null;
        }

        target.Alive()?.ResetDestination();
        target.Alive()?.ResetTargetAngle();
        ship.ResetDestination();
        yield return Wait.Seconds(PAUSE);

        cover.Stop();
        if (!target)
            yield break;

        onParked();
        if (unparkTrigger != null)
            yield return unparkTrigger.Run();
        onUnparked?.Invoke();

        // Flagships lie lower.
        Vector3 Beside() => target.Position with { y = ship.Position.y };
    }
}
