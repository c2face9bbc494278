namespace Game.Battle;

/// <summary>The driver of a battle that is seen: the controller's only link to the battle scene.</summary>
public sealed class SceneBattleDriver(Action<bool> onStart) : IBattleDriver
{
    public ArenaMain ArenaMain { get; } = ArenaMain.Create(onStart);

    public BattleInstance? Instance => ArenaMain.Instance;

    public void SetScene(BattleSceneData scene) => BattleScene.Instance?.SetData(scene);

    public void EnableAgressorAi() => ArenaMain.AgressorAiEnabled = true;

    public void Destroy()
    {
        EngineObject.Destroy(ArenaMain.Alive()?.obj);
        CameraManager.Instance.SetActive(CameraType.Battle, false);
    }
}
