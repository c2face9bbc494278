// Shell: all other sounds.
namespace Game.Scene;

/// <summary>The sounds that code asks for.</summary>
public enum SoundType { None = 0, Common_DefaultClick = 1, Map_Pirate = 301 }
