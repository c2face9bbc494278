namespace Game.Core;

public sealed partial class GameCore
{
    /// <summary>Brings the game up stage by stage, and opens its first screen unless a switch opens one thing alone.</summary>
    public sealed class InitGameTask(GameCore core) : TaskBase
    {
        protected override IEnumerator Routine()
        {
            bool opensFirstScreen = !Dev.opensOneThing && !Switches.Has("run");
            NetWindowTask.Windows = new NetMessageWindows();
            if (opensFirstScreen)
                LoadScreen.Instance.Show(LoadScreen.Type.Game_01);

            LoadScreen.Instance.ShowLoadingText();
            core.CurrentStartUpStage = StartUpStage.Start;
            EventManager.Instance.Init();
            EventManager.Instance.ClientAuthDone = false;
            EventManager.SendSimpleMessage("InitGameTaskStep", "Analytics initiated");
            EventManager.SendGameStarted(TimeManager.IsCorrect);

            // The first picture waits neither for the server nor for the content.
            App.hurries = !BundleManager.HTTP;
            if (!App.headless)
                yield return Wait.While(() => Time.frame < 2);
            if (opensFirstScreen)
                Connection.StartServer();

            core.CurrentStartUpStage = StartUpStage.Bundles;
            if (!App.headless)
                Atlas.DecodeAhead("kit", "icons_ships", "avatars_atlas", "icons_abilities", "icons_items", "characters", "frames_atlas");

            yield return GameContent.Start(LocalSettings.Instance.CurrentLanguage);

            core.CurrentStartUpStage = StartUpStage.CoreSystemsInit;
            yield return new LoadUITask();

            core.CurrentStartUpStage = StartUpStage.Session;
            if (opensFirstScreen)
                Connection.LogIn();
            KzTween.Prepare();

            core.CurrentStartUpStage = StartUpStage.PlayerData;
            PlayerStart.Begin();

            core.CurrentStartUpStage = StartUpStage.GameSystemsInit;
            GraphicSettings.ApplyLocalSettings();
            FrameRateSettings.Init();
            ApplySoundSettings();
            InstallReferrerHandler.TryHandleInstallReferrer();
            core.StartRoutine(HeroGenerator.InitAsyncThread());
            CheckAndroidThermalStatusTask.Start();
            if (opensFirstScreen)
                yield return GameStateTransitionTask.Start(GameState.Lobby);
            core.CurrentStartUpStage = StartUpStage.Completed;
            GameAdsProvider.Register(new FakeAds());
            core.GetOrAdd<GameAds>();
            LoadScreen.Instance.HideLoadingText();
            App.hurries = false;
            if (opensFirstScreen)
                PlayerStart.TellOfDamage();
        }
    }
}
