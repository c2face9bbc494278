/*
 * Stores each report as a row of its own in a table that the constructor passes to
 * Database.Migrate.
 */
namespace Server;

/// <summary>What game masters have reported, for the administrator to read in the database.</summary>
public sealed class PlayerReports : Store
{
    private const int LONGEST_TEXT = 1000;

    public PlayerReports(ServerState state) : base(state) => Database.Migrate("player_reports", """
        CREATE TABLE player_reports (time INTEGER NOT NULL, client_id INTEGER NOT NULL, reported INTEGER NOT NULL, reason INTEGER NOT NULL,
            comment TEXT NOT NULL, chat_message TEXT NOT NULL)
        """);

    /// <summary>
    /// The values go in by position, so their order must match the columns of the table.
    /// </summary>
    public void Add(int clientId, int reported, GameMasterReportReason reason, string? comment, string? chatMessage) => Database.Execute(
        "INSERT INTO player_reports VALUES ($1, $2, $3, $4, $5, $6)",
        State.Now, clientId, reported, (int)reason, Cut(comment), Cut(chatMessage));

    /// <summary>
    /// Null becomes empty text because both columns are NOT NULL; of 1200 characters the first 1000
    /// stay.
    /// </summary>
    private static string Cut(string? text) => text is { Length: > LONGEST_TEXT } ? text[..LONGEST_TEXT] : text ?? "";
}
