namespace Game.Modes;

/// <summary>What the player keeps of one event, under the rules that the configuration gives at this moment.</summary>
public interface IGameplayState<TConfig> where TConfig : IGameplayConfig
{
    void InitializeMetaGameplay(TConfig config);
}
