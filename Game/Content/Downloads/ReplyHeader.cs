using System.Globalization;
using System.Text;

namespace Game.Content;

/// <summary>The head of an HTTP reply, as far as a download cares.</summary>
/// <param name="Length">Its bytes, with the empty line that ends it.</param>
/// <param name="Status">0 when there is no readable status line.</param>
internal sealed record ReplyHeader(int Length, int Status, IReadOnlyDictionary<string, string> Fields)
{
    public string? ContentLength => Fields.GetValueOrDefault("Content-Length");
    public string? Location => Fields.GetValueOrDefault("Location");
    public bool ClosesConnection => "close".Equals(Fields.GetValueOrDefault("Connection"), StringComparison.OrdinalIgnoreCase);

    /// <summary>The first byte of the body and the size of the whole file, from "bytes FIRST-LAST/TOTAL".</summary>
    public (long First, long Total)? ContentRange =>
        Fields.GetValueOrDefault("Content-Range")?.Split(' ', '-', '/') is ["bytes", var first, _, var total]
        && Number(first) is { } firstByte && Number(total) is { } totalBytes
            ? (firstByte, totalBytes)
            : null;

    public static long? Number(string? text) => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out long n) ? n : null;

    /// <summary>Null while the header is not complete.</summary>
    public static ReplyHeader? Parse(ReadOnlySpan<byte> received)
    {
        int end = received.IndexOf("\r\n\r\n"u8);
        if (end < 0)
            return null;

        string[] lines = Encoding.Latin1.GetString(received[..end]).Split("\r\n");
        var fields = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string line in lines.Skip(1))
        {
            if (line.Split(':', 2, StringSplitOptions.TrimEntries) is [var key, var value])
                fields[key] = value;
        }

        bool hasStatus = lines[0].StartsWith("HTTP", StringComparison.Ordinal);
        long? status = hasStatus && lines[0].Split(' ') is [_, { Length: 3 } code, ..] ? Number(code) : null;
        return new ReplyHeader(end + 4, (int)(status ?? 0), fields);
    }
}
