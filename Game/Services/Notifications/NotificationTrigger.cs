/*
 * Numbers the subjects of reminders; the number serves as the identifier given to the device and
 * the name goes into the tag, so changing either breaks the link to reminders already scheduled.
 */
namespace Game.Services;

/// <summary>What a notification is about. Saved as a number.</summary>
public enum NotificationTrigger
{
    FreeChest = 0,
    FreePremiumChest = 1,
    FreeSkinContainer = 2,
    ArenaStart = 3,
    PickStart = 4,
    AllStaminaAvaliable = 5,
    AllSkillPointsAvaliable = 6,
    StaminaQuestAvaliable = 7,
    DailyReward = 8,
    TitanStart = 9,
    GameplayEventStart = 10,
    GameplayEventEnd = 11,
    FactoryComplete = 12,
    ClanWarPreparingStarted = 13,
    ClanWarBattleStarted = 14,
    ClanWarBattleOneHourLeft = 15,
    PlayerNotActiveForDays = 16,
    GoldSubscription = 17,
    SpaceLootIsFull = 18,
}
