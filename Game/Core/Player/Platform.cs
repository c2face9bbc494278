namespace Game.Core;

/// <summary>What a client runs on.</summary>
public enum Platform { Unknown = 0, Windows = 1, Linux = 2, Android = 3, iOS = 4, MacOS = 5, Web = 6 }
