namespace Game.Net;

/// <summary>Whose configuration an administrator means.</summary>
public enum ConfigTypes { Client = 0, Server = 1 }

/// <summary>What an administrator can impose on a player.</summary>
public enum EffectType { Ban = 0, Mute = 1 }
