// Shell: setting the battle up in the scene, and running it.
namespace Game.Scene;

/// <summary>Runs one battle in the battle scene.</summary>
public sealed class ArenaMain : Component
{
    public BattleInstance? Instance => null;
    public bool AgressorAiEnabled { get; set; }

    public static ArenaMain Create(Action<bool> onStart) => new SceneObject(nameof(ArenaMain)).Add<ArenaMain>();
}
