namespace Game.Core;

public sealed partial class GameCore
{
    /// <summary>Brings the game up stage by stage, and opens its first screen unless a switch opens one thing alone.</summary>
    public sealed class InitGameTask(GameCore core) : TaskBase
    {
        /// <summary>A table that is mended while the game runs is loaded again.</summary>
        private const float SECONDS_BETWEEN_LOOKS = 5;

        /// <summary>Tells log and statistics how far the start has come, so that one that hangs can be placed.</summary>
        public static void Log(string step)
        {
            KzLog.Info($"InitGameTask: {step}");
            EventManager.SendSimpleMessage("InitGameTaskStep", step);
        }

        protected override IEnumerator Routine()
        {
            bool opensFirstScreen = !Dev.opensOneThing && !Switches.Has("run");

            // One thing alone gets a record of its own, and is there at once; a named player's is on the server.
            bool usesServer =
                opensFirstScreen || Switches.Has("profile") || Switches.Has("home") || NetCommands.NeedsServer(Switches.Value("run") ?? "");
            NetWindowTask.Windows = new NetMessageWindows();
            if (opensFirstScreen)
                LoadScreen.Instance.Show(LoadScreen.Type.Game_01);
            LoadScreen.Instance.ShowLoadingText();

            core.CurrentStartUpStage = StartUpStage.Start;
            Backend.window.keepsAwake = true;
            EventManager.Instance.Init();
            EventManager.Instance.ClientAuthDone = false;
            EventManager.SendSimpleMessage("InitGameTaskStep", "Analytics initiated");
            Log("Start");

            // The first picture waits neither for the server nor for the content, and those two not for each other.
            if (!App.headless)
                yield return Wait.While(() => Time.frame < 2);
            Routine? reaching = usesServer ? core.StartRoutine(Connection.Reach(core)) : null;

            core.CurrentStartUpStage = StartUpStage.Bundles;
            Log("Starting downloading bundles");
            if (!App.headless)
                Atlas.DecodeAhead(
                    "kit", "icons_ships", "avatars_atlas", "icons_abilities", "icons_items", "characters", "crew", "frames_atlas");
            yield return GameContent.Start(LocalSettings.Instance.CurrentLanguage);
            if (opensFirstScreen)
                LoadScreen.Instance.ShowText(TextStorage.GetText("LoadScreen_Initialization"));
            Log("Setting Up Language");

            core.CurrentStartUpStage = StartUpStage.CoreSystemsInit;
            Log("Starting core systems init");
            yield return new LoadUITask();
            KzTween.Prepare();

            // Whatever fails from here on is told in a window over the loading screen.
            if (reaching != null)
            {
                core.CurrentStartUpStage = StartUpStage.Session;
                Log("Starting Session");
                yield return Wait.While(() => !reaching.done);

                // Not earlier: it tells which server was chosen, and whether that has answered with its time.
                KzLog.Info("InitGameTask: GameStarted");
                EventManager.SendGameStarted(TimeManager.IsCorrect);

                // These waits have no end of their own, so the log of a start that hangs must tell which one it was.
                KzLog.Info("Waiting for a valid session...");
                yield return Connection.LogIn(core);

                core.CurrentStartUpStage = StartUpStage.DataCaches;
                KzLog.Info("Waiting for the remote data...");
                yield return Wait.While(static () => !Connection.IsConfigured);
                KzLog.Info("Waiting for the time...");
                yield return Wait.While(static () => !TimeManager.IsCorrect);

                // Without its tables the record would be judged wrongly, and what it holds be dropped.
                core.CurrentStartUpStage = StartUpStage.PlayerData;
                while (!PlayerStart.AreTablesLoaded())
                    yield return Wait.RealSeconds(SECONDS_BETWEEN_LOOKS);
                KzLog.Info("Waiting for DataSync to initialize...");
                yield return new InitDataSyncTask();

                core.CurrentStartUpStage = StartUpStage.GameSystemsInit;
                KzLog.Info("InitGameTask: Game systems init");
                yield return InitStates();
            }
            else
            {
                PlayerStart.Begin();
            }

            ApplyQualitySettings();
            FrameRateSettings.Init();
            ApplySoundSettings();
            InstallReferrerHandler.TryHandleInstallReferrer();
            GameAdsProvider.Register(new FakeAds());
            core.GetOrAdd<GameAds>();
            KeepVersion();
            if (opensFirstScreen)
                yield return StartCurrentLocation(startup: true);
            core.CurrentStartUpStage = StartUpStage.Completed;
            Backend.window.keepsAwake = false;
            LoadScreen.Instance.HideLoadingText();
            if (opensFirstScreen)
                PlayerStart.TellOfDamage();
        }

        private static void KeepVersion()
        {
            if (LocalSettings.Instance.LastBuildVersion == VersionNumber.ClientVersionString)
                return;

            LocalSettings.Instance.LastBuildVersion = VersionNumber.ClientVersionString;
            LocalSettings.Instance.Save();
        }
    }
}
