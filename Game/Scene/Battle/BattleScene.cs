// Shell: light and decoration.
namespace Game.Scene;

/// <summary>The root of a battle scene.</summary>
public sealed class BattleScene : Component
{
    public static BattleScene? Instance => null;

    public void SetData(BattleSceneData data) { }
}
