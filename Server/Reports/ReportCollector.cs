/*
 * Receives two kinds of HTTP posts from games and appends each accepted one as a line to the file
 * of the day. Both run through Serve, which limits the body and turns the result or a failed read
 * into the status of the response. An event must carry a valid signature and be one JSON object on
 * one line; a milestone is a form, of which only four fields are kept. Each is charged to the
 * sender's address in the budget before anything is written.
 */
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>Takes what games report of their players: signed analytics events, and the milestones for the channel.</summary>
/// <param name="budget">Holds back whoever would fill the disk.</param>
public sealed class ReportCollector(string folder, string eventsKey, DailyBudget budget)
{
    public const string EVENTS_PATH = "/events/post", MILESTONES_PATH = "/msg/p";

    /// <summary>
    /// 256 &lt;&lt; 10 is 262,144 bytes for a whole body. The second number is counted in chars for
    /// each field of a milestone.
    /// </summary>
    private const int MAX_BODY_BYTES = 256 << 10, MAX_FIELD_LETTERS = 200;

    /// <summary>The operator learns of these wishes nowhere else.</summary>
    private const string PERSONAL_DATA_FILE = "personal-data";

    private static readonly string[] s_personalDataEvents = ["RequestPersonalDataPressed", "DeletePersonalDataPressed"];
    private static readonly string[] s_milestoneFields = ["product_code", "device_id", "channel_code", "eventCode"];

    /// <summary>
    /// Each has its own folder and its own daily limit of size, so a flood of milestones can't use
    /// up the room of the events.
    /// </summary>
    private readonly DailyLines m_events = new(Path.Combine(folder, "events")), m_milestones = new(Path.Combine(folder, "milestones"));
    private readonly byte[] m_key = Encoding.ASCII.GetBytes(eventsKey);

    public Task ServeEvent(HttpContext http) => Serve(http, async () =>
    {
        var body = new MemoryStream();
        await http.Request.Body.CopyToAsync(body);
        byte[] bytes = body.ToArray();
        // The signature covers the bytes as sent, so it is checked on them before any parsing.
        if (!IsSigned(bytes, http.Request.Headers.Authorization))
            return StatusCodes.Status401Unauthorized;
        if (ReadName(bytes) is not { } name)
            return StatusCodes.Status400BadRequest;

        bool isWish = s_personalDataEvents.Contains(name);
        // A wish is written to two files and so costs double: 1,000 bytes take 2,000 from the
        // budget.
        if (!budget.TryTake(http.Connection.RemoteIpAddress!, isWish ? 2 * bytes.Length : bytes.Length))
            return StatusCodes.Status429TooManyRequests;

        m_events.Add(Encoding.UTF8.GetString(bytes), isWish ? PERSONAL_DATA_FILE : null);
        return StatusCodes.Status200OK;
    });

    public Task ServeMilestone(HttpContext http) => Serve(http, async () =>
    {
        // Reading a form from another content type throws InvalidOperationException, which Serve
        // doesn't catch.
        if (!http.Request.HasFormContentType)
            return StatusCodes.Status400BadRequest;

        // Kept on the disk, each would take one of the files that the system allows to a process.
        IFormCollection form = await http.Request.ReadFormAsync(new FormOptions { MemoryBufferThreshold = MAX_BODY_BYTES });
        // A missing field becomes an empty string, so each line has the same four keys. The
        // serializer escapes line breaks, which keeps a milestone on one line.
        string line = JsonSerializer.Serialize(s_milestoneFields.ToDictionary(field => field, field => Cut(form[field])));
        // The default serializer escapes everything outside ASCII, so the line's length is also
        // its size in bytes.
        if (!budget.TryTake(http.Connection.RemoteIpAddress!, line.Length))
            return StatusCodes.Status429TooManyRequests;

        m_milestones.Add(line);
        return StatusCodes.Status200OK;
    });

    private static async Task Serve(HttpContext http, Func<Task<int>> take)
    {
        // Has to be set before the body is read, since the server refuses a change after that.
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = MAX_BODY_BYTES;
        try
        {
            http.Response.StatusCode = await take();
        }
        catch (BadHttpRequestException refused)
        {
            // A body over the limit ends here, with the status that the exception brings, 413.
            http.Response.StatusCode = refused.StatusCode;
        }
        catch (InvalidDataException)
        {
            // The form reader throws this for a malformed form or one beyond its limits.
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    }

    /// <summary>The event's name; empty for an event without one, and null for anything but one JSON object on one line.</summary>
    private static string? ReadName(byte[] body)
    {
        // A raw line break would split the event into two lines of the file. One escaped inside a
        // JSON string is a backslash and a letter, and passes.
        if (body.AsSpan().IndexOfAny("\r\n"u8) >= 0)
            return null;

        try
        {
            using var document = JsonDocument.Parse(body);
            if (document.RootElement.ValueKind != JsonValueKind.Object)
                return null;
            // An event whose name is missing or no string, such as 5, is still accepted, as the
            // caller refuses only null.
            return document.RootElement.TryGetProperty("event_name", out JsonElement name) && name.ValueKind == JsonValueKind.String
                ? name.GetString()!
                : "";
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string Cut(string? text) => text?.Length > MAX_FIELD_LETTERS ? text[..MAX_FIELD_LETTERS] : text ?? "";

    private bool IsSigned(byte[] body, string? signature)
    {
        try
        {
            // Without a configured key no event is accepted. FromHexString throws FormatException
            // for an odd length or other letters, which counts as unsigned.
            return m_key.Length > 0 &&
                SecurityUtils.CmpHash(Convert.FromHexString(signature ?? ""), SecurityUtils.CalculateSHA(m_key, body));
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
