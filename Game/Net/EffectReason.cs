namespace Game.Net;

/// <summary>
/// Why a player was banned or muted. The missing numbers are reasons of automatic bans, which only the server tells apart.
/// </summary>
public enum EffectReason
{
    Maintence = 0,
    ChatViolation = 1,
    Cheating = 2,
    BugUsage = 3,
    OSObstruction = 4,
    BillingViolation = 5,
    MultiAccounting = 6,
    UserGeneratedContent = 7,
    Other = 8,
    GameMasterInGame = 12,
    GDPR = 13,
    ChatGuard = 18,
}
