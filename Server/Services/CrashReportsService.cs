/*
 * Takes a debug report from a client, sorts it into named text fields and named files, and hands
 * both to State.Crashes in a single call. The log goes along as a UTF-8 file and not as a field; a
 * missing log becomes an empty file.
 */
using System.Text;

namespace Server;

/// <summary>The debug reports of logged-in players.</summary>
[Early]
[WithoutRecord]
public sealed class CrashReportsService : Service
{
    /// <param name="data">A picture of the screen.</param>
    public ServerResponseCodes ProcessCrashData(
        string? deviceName, string? deviceModel, string? devUdid, [LongText(CrashStore.LONGEST_LOG)] string? fullLog,
        [LongText(CrashStore.LONGEST_FIELD)] string? crashCallStack, string? gameState,
        byte[]? data, bool justDebug, string? client_ver, string? client_ver_num, byte[]? saveFile)
    {
        (string, string? Value)[] fields =
        [
            ("Client", $"{Caller.ClientId}"), ("Device", $"{deviceName}, {deviceModel}, {devUdid}"),
            ("Version", $"{client_ver} {client_ver_num}"),
            ("State", gameState), ("JustDebug", $"{justDebug}"), ("Stacktrace", crashCallStack),
        ];
        (string, byte[]? Content)[] files =
            [(CrashStore.LOG_FILE, Encoding.UTF8.GetBytes(fullLog ?? "")), ("screen.jpg", data), ("player.bin", saveFile)];
        // Sum skips null lengths, so an absent picture or save file counts as zero. A report over
        // the limit is refused whole, before anything is added.
        if (fields.Sum(field => field.Value?.Length) + files.Sum(file => file.Content?.Length) > CrashStore.MAX_REPORT_BYTES)
            return REFUSED;

        State.Crashes.Add(fields, files);
        return OK;
    }
}
