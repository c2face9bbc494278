namespace Game.Modes;

// Digging, until the mine is full or lost. Nothing runs while the game is closed: the next report of the timer tells how long that was.
public sealed partial class MineState
{
    private static PlayerData Me => PlayerData.Current;

    /// <summary>What can be collected now.</summary>
    public SecureItemPack? Stored =>
        MineData is { } mine && (int)ResourceValue > 0 ? new SecureItemPack(mine.ItemId, (int)ResourceValue) : null;

    /// <summary>Has the mine dig while there is room.</summary>
    public void UpdateResourceTimer()
    {
        if (Owned && !IsResourceFull)
            TimerManager.AddOrUpdateCyclicTimer(RESOURCE_SOURCE, length: 1, ResourceTimerId);
        else
            TimerManager.RemoveTimer(ResourceTimerId);

        // Before all windows, which then show what it has dug.
        TimerManager.Handlers.RemoveCompletedHandler(RESOURCE_SOURCE, OnResourceTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(RESOURCE_SOURCE, OnResourceTimerCompleted);
    }

    public void OnResourceTimerCompleted(CompletedTimerData data)
    {
        if (data.id != ResourceTimerId || !IsConfigValid)
            return;

        int cycles = (data as CycledTimerData)?.times ?? 1;
        Dig(Math.Clamp((long)CaptureTs - data.startTS, 0, Math.Max((long)data.lengthSec * cycles, 0)));
        UpdateResourceTimer();
        if (!GameplayEvents.GetEvents(EventTimeState.Now).Exists(running => running.ServerId == EventId))
            Me.Mines.Remove(this);
    }

    /// <summary>Moves what the mine has stored into the inventory.</summary>
    /// <param name="isMail">The player has accepted the mail which says that the mine is full.</param>
    public bool CollectResource(bool isMail)
    {
        if (!Owned || Stored is not { } stored)
            return false;

        DeleteFullMails();
        ResourceValue -= stored.Count;
        using (GameEventManager.Guard())
            Me.Inventory.AddRange([stored]);
        EventManager.SendMineCollected(EpisodeNumber, stored, inventoryAlreadyChanged: true, isMail ? "mail_full" : "mine");
        UpdateResourceTimer();
        return true;
    }

    private void Dig(long seconds)
    {
        int cap = MineData!.Cap;
        bool wasFull = IsResourceFull;
        ResourceValue = Math.Min(ResourceValue + GetRateWithBuff() / HOUR * seconds, cap);
        if (Owned && !wasFull && IsResourceFull && Stored is { } stored)
            Me.AddToMailFromSystem(new MineRewardMessage(stored, EpisodeId));
    }

    private void DeleteFullMails()
    {
        foreach (MineRewardMessage mail in Me.Mail.OfType<MineRewardMessage>().Where(mail => mail.EpisodeId == EpisodeId).ToList())
            Me.RemoveMail(mail.GenerateId());
    }

    /// <summary>What the player hasn't collected is never lost: it comes by mail.</summary>
    private void MailStored()
    {
        if (Stored is { } stored)
            Me.AddToMailFromSystem(new MineLostMessage(EpisodeId, stored));
        ResourceValue = 0;
    }
}
