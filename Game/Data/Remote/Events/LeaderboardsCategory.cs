/*
 * Describes the leaderboard window as groups of boards, with a built-in set for when the server
 * sends none. DefaultValues builds that set through Group, which turns short tuples into
 * Subcategory objects. It is a computed property, so every read makes a new list with new objects,
 * and changes to one result do not show up in the next. The same caption and condition fields
 * exist on both levels, so a group and each board in it can be named and hidden separately.
 */
namespace Game.Data;

/// <summary>A group of leaderboards in their window. A caption key without a text falls back to the served caption.</summary>
public sealed class LeaderboardsCategory
{
    /// <summary>
    /// Shared by groups and boards as the starting text for an entry that nobody has named yet.
    /// </summary>
    private const string DEFAULT_TOOL_NAME = "Enter readable name";

    /// <summary>The groups that are shown when the server names none.</summary>
    public static List<LeaderboardsCategory> DefaultValues =>
    [
        Group("События", "LeaderboardWindow_EventsGroup",
            ("Редкий контейнер", "LeaderboardWindow_EventContainerSection", LeaderboardType.EventContainer),
            ("Великий портал", "LeaderboardWindow_CrusadeEventSection", LeaderboardType.EventCrusadeGlobal),
            ("Портал - Мой клан", "LeaderboardWindow_CrusadeEventCurrClanSection", LeaderboardType.EventCrusadeCurrentClans),
            ("Портал - Все кланы", "LeaderboardWindow_CrusadeEventAllClansSection", LeaderboardType.EventCrusadeClans),
            ("Бесконечный портал (Flappy)", "LeaderboardWindow_FlappySection", LeaderboardType.Flappy),
            ("Боевой пропуск", "BattlepassWindow_Title", LeaderboardType.BattlePass)),
        Group("Титан", "LeaderboardWindow_TitanGroup",
            ("Урон по боссу", "LeaderboardWindow_TitanSection", LeaderboardType.Titan)),
        Group("Арена", "LeaderboardWindow_ArenaGroup",
            ("Очки за турнир", "LeaderboardWindow_CurrentArenaSection", LeaderboardType.CurrentArena),
            ("Очки за сезон", "LeaderboardWindow_CurrentSeasonSection", LeaderboardType.GlobalArena),
            ("Гранд Арена", "LeaderboardWindow_GrandArena", LeaderboardType.GrandArena),
            ("Гранд Арена (Кланы)", "LeaderboardWindow_GrandArenaClans", LeaderboardType.GrandArenaClans)),
        Group("Кланы", "LeaderboardWindow_ClanGroup",
            ("Война кланов", "LeaderboardWindow_ClanWar", LeaderboardType.ClanWar),
            ("Урон по боссу", "LeaderboardWindow_CurrentClanBoss", LeaderboardType.ClanCurrentBoss),
            ("Убитые боссы", "LeaderboardWindow_Clans", LeaderboardType.Clans),
            ("Урон по боссу (пред.)", "LeaderboardWindow_PrevClanBoss", LeaderboardType.ClanCurrentBossPrevious),
            ("Убитые боссы (пред.)", "LeaderboardWindow_ClansPrev", LeaderboardType.ClansPrevious)),
        Group("Мощь игрока", "LeaderboardWindow_PlayersGroup",
            ("Общая мощь флота", "LeaderboardWindow_PowerSection", LeaderboardType.Power),
            ("Звезды кораблей", "LeaderboardWindow_StarsSection", LeaderboardType.FullStars),
            ("Цех модернизации", "LeaderboardWindow_Factory", LeaderboardType.Factory),
            ("Покровители", "LeaderboardWindow_CrewLevel", LeaderboardType.CrewTotalLevel),
            ("Эсминцы - волны", "LeaderboardWindow_DestroyerWaves", LeaderboardType.DestroyerWaves),
            ("Эсминцы - мощь", "LeaderboardWindow_DestroyerPower", LeaderboardType.DestroyerPower)),
        Group("Кастомные ивенты", "LeaderboardsWindow_EventRatingTitle",
            ("Кастомный ивент", "LeaderboardWindow_EventCurrencyCollected", LeaderboardType.GenericValentineDay)),
        Group("Рулетки", "LeaderboardsWindow_GenericRouletteRatingTitle",
            ("Рулетка 1", "LeaderboardWindow_GenericRouletteRating1Value", LeaderboardType.GenericRoulette1Spins),
            ("Рулетка 2", "LeaderboardWindow_GenericRouletteRating2Value", LeaderboardType.GenericRoulette2Spins),
            ("Рулетка 3", "LeaderboardWindow_GenericRouletteRating3Value", LeaderboardType.GenericRoulette3Spins),
            ("Рулетка 4", "LeaderboardWindow_GenericRouletteRating4Value", LeaderboardType.GenericRoulette4Spins)),
    ];

    /// <summary>For the people who edit the configuration; never shown in the game.</summary>
    [Member(1), Key("tool_name")] public string ToolName { get; set; } = DEFAULT_TOOL_NAME;

    /// <summary>
    /// The built-in groups set only this key and leave CaptionString at its default, so their keys
    /// need a text in the game's localization.
    /// </summary>
    [Member(2), Key("caption_key")] public string CaptionKey { get; set; } = "";
    [Member(3), Key("caption_string")] public LocalizedString CaptionString { get; set; } = new();

    /// <summary>An expression that must hold for the group to be shown.</summary>
    [Member(4), Key("enable_condition"), Condition] public string EnableCondition { get; set; } = "1";

    /// <summary>
    /// The built-in groups keep their boards in the order in which the tuples are written, since
    /// Group maps them one by one without sorting.
    /// </summary>
    [Member(5), Key("subcategories_list")] public List<Subcategory> Subcategories { get; set; } = [];

    /// <summary>
    /// Fills only the editor name, the caption key and the boards; the conditions keep their
    /// default "1". For example, the tuple with "LeaderboardWindow_TitanSection" and
    /// LeaderboardType.Titan becomes a Subcategory with that CaptionKey and that LbType. Because
    /// boards is a params array, a group may take one board or many, and a call without boards
    /// gives an empty list.
    /// </summary>
    private static LeaderboardsCategory Group(
        string name, string key, params (string Name, string Key, LeaderboardType Type)[] boards) => new()
    {
        ToolName = name,
        CaptionKey = key,
        Subcategories = [.. boards.Select(board => new Subcategory { ToolName = board.Name, CaptionKey = board.Key, LbType = board.Type })],
    };

    /// <summary>One leaderboard of a group.</summary>
    public sealed class Subcategory
    {
        /// <summary>
        /// Not unique, so it cannot identify a board: two built-in boards, one in the Titan group
        /// and one in the clan group, carry the same name. LbType tells them apart.
        /// </summary>
        [Member(1), Key("tool_name")] public string ToolName { get; set; } = DEFAULT_TOOL_NAME;
        [Member(2), Key("caption_key")] public string CaptionKey { get; set; } = "";
        [Member(3), Key("caption_string")] public LocalizedString CaptionString { get; set; } = new();
        /// <summary>
        /// Names the ranking that this entry stands for. Without an assignment it holds the enum's
        /// zero value, so a new entry needs it set explicitly.
        /// </summary>
        [Member(4), Key("lb_type")] public LeaderboardType LbType { get; set; }
        /// <summary>
        /// Belongs to this board alone and is separate from the condition of the group around it.
        /// The default is a constant, so it does not depend on the player's state.
        /// </summary>
        [Member(5), Key("enable_condition"), Condition] public string EnableCondition { get; set; } = "1";
    }
}
