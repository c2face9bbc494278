namespace Game.Battle;

/// <summary>A running piece of battle work, advanced once per step until it is done.</summary>
public interface IBattleAction
{
    bool IsRun { get; }
    bool IsDone { get; }

    void Update(float deltaTime);
}
