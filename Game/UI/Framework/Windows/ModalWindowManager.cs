namespace Game.UI;

/// <summary>Shows pop-ups one after another, each only in the game states that its predicate admits.</summary>
public sealed class ModalWindowManager
{
    public static readonly Predicate<GameState> s_everywherePredicate = state => state is not (GameState.None or GameState.LoadingScreen);
    public static readonly Predicate<GameState> s_exceptBattlePredicate = state =>
        s_everywherePredicate(state) && state != GameState.Battle;

    private static ModalWindowManager? s_instance;

    private readonly List<PendingTask> m_pendingTasks = [], m_admitted = [];
    private readonly TaskBase m_activeTasksQueue;
    private GameState m_offeredState;
    private int m_lastShowing;

    private ModalWindowManager() => m_activeTasksQueue = new DelegateTask(RunQueue());

    /// <summary>Raised for each purchase that the inbox reports.</summary>
    public static event Action? OnPurchaseSuccess;

    public static ModalWindowManager Instance => s_instance ??= new ModalWindowManager();

    /// <summary>What is running or queued, then what waits for another state.</summary>
    public IEnumerable<TaskBase> Tasks => m_admitted.Concat(m_pendingTasks).Select(entry => entry.Task).Where(task => !task.HasFinished);

    /// <summary>The next in line has yet to show a window: until then a tap would reach the page below.</summary>
    public bool IsOpening => m_admitted is [var next, ..] && (next.Task.IsIdle || m_lastShowing == Window.LastShowing);

    private GameState State => GameCore.Instance?.GameState ?? m_offeredState;

    public static void OnRestart()
    {
        if (!DataSync.IsInit)
            return;

        s_instance?.m_activeTasksQueue.Stop();
        s_instance = null;
    }

    /// <param name="predicate">The states in which it may run; null admits all.</param>
    public TaskBase AddModalTask(TaskBase task, Predicate<GameState>? predicate = null)
    {
        m_pendingTasks.Add(new PendingTask(task, predicate ?? (_ => true)));
        ProcessPendingTasks(State);
        return task;
    }

    /// <param name="onShow">Fills the window when its turn has come.</param>
    public TaskBase AddModalTask<T>(Action<T>? onShow = null, Predicate<GameState>? predicate = null) where T : Window =>
        AddModalTask(new WindowTask<T>(onShow), predicate);

    public void AddStoryWindowTask(int dialogId)
    {
        if (DialogData.Exist(dialogId))
            AddModalTask(new StoryWindowTask(dialogId), s_exceptBattlePredicate);
    }

    /// <summary>Moves what the state admits into the queue.</summary>
    public void ProcessPendingTasks(GameState currentGameState)
    {
        m_offeredState = currentGameState;
        m_admitted.AddRange(Take(m_pendingTasks, entry => entry.Predicate(currentGameState)));
        m_activeTasksQueue.Run();
    }

    /// <summary>One that is running goes on.</summary>
    public void RemoveModalTasks<T>()
    {
        m_pendingTasks.RemoveAll(entry => entry.Task is T);
        m_admitted.RemoveAll(entry => entry.Task is T);
    }

    /// <inheritdoc cref="RemoveModalTasks{T}"/>
    public void RemoveAllTasks() => RemoveModalTasks<TaskBase>();

    public bool AnyTask() => Tasks.Any();

    public bool HasTask(Predicate<TaskBase> match) => Has(m_admitted, match) || Has(m_pendingTasks, match);

    /// <summary>Whether such a task is running, or next in line in this state of the game.</summary>
    public bool HasAdmitted(Predicate<TaskBase> match) => Has(m_admitted, match);

    /// <summary>
    /// Queues one pop-up for each purchase in the inbox that has none yet, and one for all those that need only a confirmation.
    /// </summary>
    public void ProcessMailPopups()
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        bool confirms = false;
        foreach (PurchaseNotificationMessage message in player.Mail.OfType<PurchaseNotificationMessage>().ToList())
        {
            if (HasTask(task => task is PurchaseNotificationWindowTask known && known.Message?.Id == message.Id))
                continue;

            player.IAPStore.IsByuingProcessActive = false;
            Listeners.Tell(OnPurchaseSuccess);
            if (message.IsSystemMessage)
                confirms |= player.Mail.Remove(message);
            else
                AddModalTask(new PurchaseNotificationWindowTask(message), s_exceptBattlePredicate);
        }

        if (confirms)
            AddModalTask(new WindowTask<MessageWindow>(window => window.MessageKey = "IAPPurchaseConfirmation")
                { OnCompletedCallback = OpenMail });
    }

    private static bool Has(List<PendingTask> tasks, Predicate<TaskBase> match)
    {
        foreach (PendingTask entry in tasks)
        {
            if (!entry.Task.HasFinished && match(entry.Task))
                return true;
        }

        return false;
    }

    private static List<PendingTask> Take(List<PendingTask> from, Predicate<PendingTask> match)
    {
        List<PendingTask> taken = from.FindAll(match);
        from.RemoveAll(taken.Contains);
        return taken;
    }

    private void OpenMail(TaskBase confirmation)
    {
        if (State is GameState.LoadingScreen or GameState.Battle)
            return;

        // Whoever comes back to the page has closed that mail, or was still reading it.
        bool isNew = true;
        WindowStack.Instance?.Push<MailWindow>(onAfterShow: window =>
        {
            if (isNew)
                window.OpenLatestPurchaseMail();
            isNew = false;
        });
    }

    private IEnumerator RunQueue()
    {
        while (true)
        {
            // The state may have changed while they stood in line.
            if (m_admitted.Count > 0)
                m_pendingTasks.InsertRange(0, Take(m_admitted, entry => !entry.Predicate(State)));
            if (m_admitted is not [var next, ..])
            {
                yield return null;
                continue;
            }

            m_lastShowing = Window.LastShowing;
            yield return next.Task;
            m_admitted.Remove(next);
        }
    }

    private sealed record PendingTask(TaskBase Task, Predicate<GameState> Predicate);
}
