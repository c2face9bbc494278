/*
 * Chooses the body text of a reward mail by the mail's runtime type, for the reader, which puts
 * the result into its text label. GetBody picks a key and its arguments, Text completes the key
 * and looks it up, and GetSeasonEnd first tries a text that comes with the season's own data.
 */
namespace Game.UI;

/// <summary>What the harbour office writes with a reward.</summary>
internal static class MailTexts
{
    /// <summary>
    /// The clan arm stands before the general arm of its type, which would otherwise match clan
    /// mails too. A kind without an arm gives an empty string, and the reader then hides the text
    /// area.
    /// </summary>
    public static string GetBody(RewardMessageBase mail) => mail switch
    {
        ArenaRewardMessage arena => Text("Arena", arena.Rank),
        TitanRewardMessage titan => Text("Titan", titan.Rank),
        GrandArenaRewardMessage { IsClan: true } arena => Text("GrandArena_Clan", arena.Rank),
        GrandArenaRewardMessage arena => Text("GrandArena", arena.Rank),
        EventRewardMessage { IsClan: true } board => Text("Event_Clan", board.Rank),
        EventRewardMessage board => Text("Event", board.Rank, GameplayEvents.GetEvent(board.EventId)?.Name.GetStringForCurrentLanguage()),
        ClanRewardMessage clan => Text("Clan", clan.Rank),
        ClanWarRewardMessage war => Text("ClanWar", war.Rank),
        GotBlueprintsMessage blueprints => Text("GotBlueprints", Names.Escape(Names.GetPlayerNameValidated(blueprints.SenderName))),
        ValentinesGiftRewardMessage => Text("ValentinesGiftReward"),
        BattlePassRewardMessage => Text("Event_Reward", TextStorage.GetText("BattlepassWindow_TextMail")),
        BattlePassLeaderboardRewardMessage board => GetSeasonEnd(board),
        BattlePassCompensationMessage => Text("Event_Compensation", TextStorage.GetText("BattlepassWindow_CompensationMail")),
        _ => "",
    };

    /// <summary>
    /// The name is only the tail of the key: "Titan" asks for MailWindow_Text_Titan.
    /// </summary>
    private static string Text(string name, params object?[] args) => TextStorage.GetText($"MailWindow_Text_{name}", args);

    /// <summary>A season may have a text of its own.</summary>
    private static string GetSeasonEnd(BattlePassLeaderboardRewardMessage mail)
    {
        BattlepassSeason? season = GeneralData.Current.Battlepass.Seasons.Find(season => season.Id == mail.BattlepassId);
        // An unknown season and one without its own text both end in null here, so the shared text
        // is used. Either way the place is filled in.
        return season?.SeasonFinishMessage.FindStringForCurrentLanguage() is { } own
            ? Figures.Fill(own, mail.LeaderboardPlace)
            : Text("BattlePass_LB", mail.LeaderboardPlace);
    }
}
