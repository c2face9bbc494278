namespace Game.Modes;

/// <summary>A configuration that live events name by its id.</summary>
public interface IGameplayConfig
{
    int Id { get; }
}
