namespace Game.Net;

/// <summary>
/// What client and chat server tell each other. A command is this number as one byte and then its fields, with nothing around it, so a
/// reader must know the fields of all that it accepts. The README of the folder lists them.
/// </summary>
public enum ChatCommand
{
    CL_JOIN = 1,
    CL_LEAVE = 2,
    CL_MESSAGE = 3,
    CL_REPORT_ABUSE = 4,
    CL_LIST = 5,
    CL_ROOM_ID = 6,
    CL_JOIN_ROOM = 7,
    CL_POPULATION_REQUEST = 8,
    CL_POPULATION = 9,
    CL_KEEP_ALIVE = 10,
    CL_JOIN_CLAN_ROOM = 11,
    CL_CLAN_MESSAGE = 12,
    CL_LEAVE_CLAN_ROOM = 13,
    CL_AUTH_CHALLENGE = 14,
    CL_AUTH_CHALLENGE_RESPONSE = 15,
    CL_MUTE_PLAYER = 16,
    CL_CLEAR_MUTED_PLAYER_MESSAGES = 17,
    CL_CHANGE_PLAYER_NAME = 18,
    CL_UPDATE_CHANGED_PLAYER_NAME = 19,
}

/// <summary>Lets maps be keyed by a command without boxing it.</summary>
public sealed class ChatCommandComparer : IEqualityComparer<ChatCommand>
{
    public bool Equals(ChatCommand x, ChatCommand y) => x == y;

    public int GetHashCode(ChatCommand command) => (int)command;
}
