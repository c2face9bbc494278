namespace Game.Modes;

/// <summary>How far a flight in the space adventure has come.</summary>
public enum SpaceAdventureGameState { None = 0, Loaded = 10, IsPlaying = 20, Paused = 30, Finished = 40 }
