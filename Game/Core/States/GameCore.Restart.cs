namespace Game.Core;

// Rebuilding the game from its record without ending the process. Bundles, interface and configuration stay.
public sealed partial class GameCore
{
    /// <summary>
    /// How long a restart waits for the answer of a commit, on a slow line. Ignoring it would let the server's copy undo what came after
    /// that commit.
    /// </summary>
    private const float LONGEST_COMMIT = 20;

    private readonly List<RestartGameTask> m_restarts = [];

    /// <summary>Begins the account anew with an empty record.</summary>
    /// <param name="opensFirstScreen">False leaves the game between two states, under the loading screen, for the caller to go on.</param>
    public TaskBase Restart(bool opensFirstScreen = true) =>
        Start(new RestartGameTask(this, register: false, resetData: true, relogin: false) { OpensFirstScreen = opensFirstScreen });

    /// <summary>Takes the server's copy of the record.</summary>
    public TaskBase Resync() => Start(new RestartGameTask(this, register: false, resetData: false, relogin: false));

    /// <summary>Logs in again with the same account.</summary>
    public TaskBase RestoreSession() => Start(new RestartGameTask(this, register: false, resetData: false, relogin: true));

    /// <summary>Forgets the account of this installation, and registers.</summary>
    public TaskBase RegisterAndStart() => Start(new RestartGameTask(this, register: true, resetData: false, relogin: false));

    /// <summary>One restart runs at a time. A request waits for its turn, unless an equal one is waiting already.</summary>
    private RestartGameTask Start(RestartGameTask restart)
    {
        m_restarts.RemoveAll(static known => known.HasFinished);
        if (m_restarts.Find(known => known.IsWaiting && known.Kind == restart.Kind) is { } waiting)
            return waiting;

        m_restarts.Add(restart);
        restart.Run();
        return restart;
    }

    public sealed class RestartGameTask(GameCore core, bool register, bool resetData, bool relogin) : TaskBase
    {
        internal bool OpensFirstScreen { get; init; } = true;
        internal bool IsWaiting { get; private set; } = true;
        internal (bool, bool, bool, bool) Kind => (register, resetData, relogin, OpensFirstScreen);

        protected override IEnumerator Routine()
        {
            List<RestartGameTask> restarts = core.m_restarts;
            yield return Wait.While(() => restarts.TakeWhile(earlier => earlier != this).Any(static earlier => !earlier.HasFinished));
            IsWaiting = false;

            // The start itself is waiting for a login, and goes on from there.
            if (core.CurrentStartUpStage is StartUpStage.Session or StartUpStage.DataCaches or StartUpStage.PlayerData)
            {
                if (register)
                    ForgetTheAccount();
                yield return Connection.LogIn(core);
                yield break;
            }

            yield return GameStateTransitionTask.Start(GameState.None);
            SetLanguage();
            LoadScreen.Instance.Show(LoadScreen.Type.Game_01);
            yield return AwaitCommit();
            if (resetData)
                DataSync.ResetAll(DataSync.ResetMode.SaveRevision);
            ForgetTheOldRecord();

            if (register)
                ForgetTheAccount();
            if (register || relogin)
                yield return Connection.LogIn(core);

            yield return new InitDataSyncTask();
            yield return InitStates(withServer: core.Session != null);
            if (!OpensFirstScreen)
                yield break;

            TaskBase? arrival = StartCurrentLocation(startup: false);
            if (DataSync.PlayerData?.NewerSave == null)
                yield break;

            // What opens on the way there is closed again.
            yield return arrival;
            PlayerStart.TellOfNewerSave();
        }

        private static IEnumerator AwaitCommit()
        {
            for (double end = Time.real + LONGEST_COMMIT; DataSync.IsAnyLock && Time.real < end;)
                yield return null;
        }

        private static void ForgetTheOldRecord()
        {
            LocalSettings.ResetBattleSettings();
            TutorialView.Reset();
            WindowStack.OnRestart();
            TimerManager.OnRestart();
            Campaign.OnRestart();
            PlayerData.WorkingCopy?.OnRestart();
            ModalWindowManager.OnRestart();
        }

        private static void ForgetTheAccount()
        {
            AccountScope.StopAll();

            // While the old account's key and file name still fit.
            DataSync.LocalSaveAll();
            LocalData.Save<UserAuthData>(null, LocalData.AuthDataFile);
            DataSync.Shutdown();
        }
    }
}
