namespace Game.Battle;

/// <summary>
/// Runs the battle that was entered. Every driver keeps one order: copy the teams, create the instance,
/// <see cref="BattleCore.OnInstanceCreated"/>, start it, update it, <see cref="BattleCore.SetupReward"/>, analytics,
/// <see cref="BattleCore.OnFinish"/>.
/// </summary>
public interface IBattleDriver
{
    /// <summary>Null until the battle is set up.</summary>
    BattleInstance? Instance { get; }

    /// <summary>Gives the scene its light and decoration.</summary>
    void SetScene(BattleSceneData scene) { }

    /// <summary>Lets the player's ships fight by themselves.</summary>
    void EnableAgressorAi() { }

    void Destroy();
}
