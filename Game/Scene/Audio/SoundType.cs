// Shell: all other sounds.
namespace Game.Scene;

/// <summary>The sounds that code asks for.</summary>
public enum SoundType { None = 0, Common_DefaultClick = 1, Map_Pirate = 301 }

/// <summary>The kinds of music.</summary>
public enum MusicType { Unknown = 0, Battle_Victory = 270, Battle_Defeat = 280 }
