using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>Takes the form that a dying game posts. It needs no session, since the game may never have had one.</summary>
public sealed class CrashCollector(CrashStore store)
{
    private const int MAX_LOG_BYTES = 16 << 20;

    private static readonly string[] s_fields = ["Id", "Comments", "ProductName", "Platform", "Additional", "Stacktrace"];

    public async Task Serve(HttpContext http)
    {
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = CrashStore.MAX_REPORT_BYTES;
        try
        {
            if (!http.Request.HasFormContentType)
                throw new InvalidDataException("No form");

            IFormCollection form = await http.Request.ReadFormAsync(new FormOptions { MemoryBufferThreshold = CrashStore.MAX_REPORT_BYTES });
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
        try
        {
            return (CrashStore.LOG_FILE, Lz4Block.Decode(packed.ToArray(), MAX_LOG_BYTES));
        }
        catch (InvalidDataException)
        {
            // The rest of the report is worth having all the same.
            return ("log.lz4", packed.ToArray());
        }
    }
}
