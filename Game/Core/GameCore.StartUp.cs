namespace Game.Core;

public sealed partial class GameCore
{
    /// <summary>Brings the game up stage by stage, and opens its first screen unless a switch opens one thing alone.</summary>
    public sealed class InitGameTask(GameCore core) : TaskBase
    {
        protected override IEnumerator Routine()
        {
            core.CurrentStartUpStage = StartUpStage.Start;

            core.CurrentStartUpStage = StartUpStage.Bundles;
            yield return GameContent.Start(LocalSettings.Instance.CurrentLanguage);

            core.CurrentStartUpStage = StartUpStage.CoreSystemsInit;

            core.CurrentStartUpStage = StartUpStage.Session;
            KzTween.Prepare();

            core.CurrentStartUpStage = StartUpStage.PlayerData;
            PlayerStart.Begin();

            core.CurrentStartUpStage = StartUpStage.GameSystemsInit;
            core.StartRoutine(HeroGenerator.InitAsyncThread());
            CheckAndroidThermalStatusTask.Start();
            if (!Dev.opensOneThing && !Switches.Has("run"))
                yield return core.ChangeGameState(GameState.Lobby);
            core.CurrentStartUpStage = StartUpStage.Completed;
        }
    }
}
