/*
 * Holds chat settings as plain data, with no logic of its own. A ChatConfig owns one
 * ChatGuardConfigsHolder, which owns a list of ChatGuardConfig rules and one further rule kept
 * outside that list. Properties carry a number and a text key, and the keys are constants, so a
 * setting can be named without repeating its text.
 */
namespace Game.Net;

/// <summary>How the chat service keeps its rooms and its order. The game itself reads none of it.</summary>
public sealed class ChatConfig
{
    public const string CHAT_GUARD_CONFIG = "chat_guard_config";
    public const string GLOBAL_ROOMS_BACKUP_ENABLED = "global_rooms_backup_enabled";
    public const string CLAN_ROOMS_BACKUP_ENABLED = "clan_rooms_backup_enabled";
    public const string CHAT_ROOMS_BACKUP_COOLDOWN = "chat_rooms_backup_cooldown";

    /// <summary>
    /// A fresh config has its holder at once, with the guard switched on and an empty list of
    /// rules.
    /// </summary>
    [Member(1), Key(CHAT_GUARD_CONFIG)] public ChatGuardConfigsHolder ChatGuardConfigsHolder { get; set; } = new();
    [Member(2), Key(GLOBAL_ROOMS_BACKUP_ENABLED)] public bool EnableGlobalRoomsBackup { get; set; } = true;
    [Member(3), Key(CLAN_ROOMS_BACKUP_ENABLED)] public bool EnableClanRoomsBackup { get; set; } = true;

    /// <summary>In seconds.</summary>
    [Member(4), Key(CHAT_ROOMS_BACKUP_COOLDOWN)] public int ChatRoomsBackupCooldown { get; set; } = 60;
}

/// <summary>The rules against too many messages.</summary>
public sealed class ChatGuardConfigsHolder
{
    public const string CHAT_GUARD_CONFIGS_HOLDER = "chat_guard_configs_holder";
    public const string CHAT_GUARD_ENABLED = "chat_guard_enabled";
    public const string OVERWHELM_RESTRICTION_CONFIG = "overwhelm_restriction_config";

    [Member(1), Key(CHAT_GUARD_CONFIGS_HOLDER)] public List<ChatGuardConfig> Configs { get; set; } = [];
    [Member(2), Key(CHAT_GUARD_ENABLED)] public bool SystemEnabled { get; set; } = true;
    /// <summary>
    /// Not part of Configs, so a loop over that list doesn't meet it. Until it is filled, it is
    /// enabled with Id -1 and the action Log.
    /// </summary>
    [Member(3), Key(OVERWHELM_RESTRICTION_CONFIG)] public ChatGuardConfig OverwhelmRestrictionConfig { get; set; } = new();
}

/// <summary>What happens to a player who sends too many of one command.</summary>
public sealed class ChatGuardConfig
{
    public const string ID = "id";
    public const string COMMAND_TYPE = "command_type";
    public const string ENABLED = "enabled";
    public const string MESSAGES_AMOUNT_THRESHOLD = "messages_amount_threshold";
    public const string CHAT_GUARD_ACTION = "chat_guard_action";
    public const string CHAT_GUARD_ACTION_DURATION = "chat_guard_action_duration";
    public const string RETRO_SECONDS_FOR_MESSAGES = "retro_seconds_for_messages";
    public const string MUTE_FOR_SAME_MESSAGES = "mute_for_same_messages";

    /// <summary>
    /// The numbers start at 0 here, but at 1 in the two classes above.
    /// </summary>
    [Member(0), Key(ID)] public int Id { get; set; } = -1;
    /// <summary>
    /// Starts as 0, which names no command, since ChatCommand begins with CL_JOIN = 1.
    /// </summary>
    [Member(1), Key(COMMAND_TYPE)] public ChatCommand Command { get; set; }
    [Member(2), Key(ENABLED)] public bool Enabled { get; set; } = true;
    [Member(3), Key(MESSAGES_AMOUNT_THRESHOLD)] public int MessageAmountThreshold { get; set; } = -1;
    [Member(4), Key(CHAT_GUARD_ACTION)] public ChatGuardAction ChatGuardAction { get; set; }
    [Member(5), Key(CHAT_GUARD_ACTION_DURATION)] public int GuardActionDuration { get; set; } = -1;
    [Member(6), Key(RETRO_SECONDS_FOR_MESSAGES)] public int RetroSecondsForMessages { get; set; } = 1;
    [Member(7), Key(MUTE_FOR_SAME_MESSAGES)] public bool MuteForSameMessages { get; set; }
}

/// <summary>
/// Log is 0, and so the action of a rule that was given none. With the numbers written out,
/// reordering the names changes no value.
/// </summary>
public enum ChatGuardAction { Log = 0, Mute = 1, Ban = 2, DisableCommand = 3 }
