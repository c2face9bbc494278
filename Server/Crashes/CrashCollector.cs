using K4os.Compression.LZ4;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>Takes the form that a dying game posts. It needs no session, since the game may never have had one.</summary>
public sealed class CrashCollector(CrashStore store)
{
    private const int LONGEST_LOG = 16 << 20;

    // One report is unpacked at a time, since even a small one may fill all of the buffer.
    private readonly Turns m_turn = new(1);
    private readonly Lazy<byte[]> m_buffer = new(() => GC.AllocateUninitializedArray<byte>(LONGEST_LOG));

    private static readonly string[] s_fields = ["Id", "Comments", "ProductName", "Platform", "Additional", "Stacktrace"];

    public async Task Serve(HttpContext http)
    {
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = CrashStore.MAX_REPORT_BYTES;
        try
        {
            if (!http.Request.HasFormContentType)
                throw new InvalidDataException("No form");

            IFormCollection form =
                await http.Request.ReadFormAsync(new FormOptions { MemoryBufferThreshold = CrashStore.MAX_REPORT_BYTES });
            using Turns.Turn turn = await m_turn.Take(http.RequestAborted);
            store.Add(s_fields.Select(name => (name, (string?)form[name])), await ReadLog(form.Files["upload_file_minidump"]));
        }
        catch (BadHttpRequestException refused)
        {
            http.Response.StatusCode = refused.StatusCode;
        }
        catch (InvalidDataException)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    }

    private async Task<(string Name, byte[]? Content)> ReadLog(IFormFile? file)
    {
        if (file == null)
            return (CrashStore.LOG_FILE, null);

        byte[] packed = new byte[file.Length];
        await using Stream content = file.OpenReadStream();
        await content.ReadExactlyAsync(packed);

        // The rest of a report is worth having even when its log is damaged.
        return Unpack(packed) is { } log ? (CrashStore.LOG_FILE, log) : ("log.lz4", packed);
    }

    /// <summary>The end of the log, which tells of the crash. A small block may unpack to any length.</summary>
    private byte[]? Unpack(byte[] block)
    {
        int length = LZ4Codec.PartialDecode(block, m_buffer.Value);
        return length < 0 ? null : m_buffer.Value[Math.Max(length - CrashStore.MAX_LOG_BYTES, 0)..length];
    }
}
