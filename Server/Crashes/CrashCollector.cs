using System.Buffers;
using K4os.Compression.LZ4;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>Takes the form that a dying game posts. It needs no session, since the game may never have had one.</summary>
public sealed class CrashCollector(CrashStore store)
{
    private const int LONGEST_LOG = 16 << 20;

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

    private static async Task<(string Name, byte[]? Content)> ReadLog(IFormFile? file)
    {
        if (file == null)
            return (CrashStore.LOG_FILE, null);

        var packed = new MemoryStream();
        await file.CopyToAsync(packed);

        // The rest of a report is worth having even when its log is damaged.
        return Unpack(packed.ToArray()) is { } log ? (CrashStore.LOG_FILE, log) : ("log.lz4", packed.ToArray());
    }

    /// <summary>The end of the log, which tells of the crash. A small block may unpack to any length.</summary>
    private static byte[]? Unpack(byte[] block)
    {
        byte[] buffer = ArrayPool<byte>.Shared.Rent(LONGEST_LOG);
        try
        {
            int length = LZ4Codec.PartialDecode(block, buffer.AsSpan(0, LONGEST_LOG));
            return length < 0 ? null : buffer[Math.Max(length - CrashStore.MAX_LOG_BYTES, 0)..length];
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }
}
