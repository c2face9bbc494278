namespace Game.Net;

/// <summary>Why a player is reported.</summary>
public enum GameMasterReportReason { FoulLanguage = 0, Cheating = 1, Spam = 2 }
