namespace Game.Net;

/// <summary>An HTTP request, before an adapter has chosen how to carry it.</summary>
public sealed class TransferRequest(string url)
{
    /// <summary>Null for a text that is no address, as a server may name one; the transfer then fails like any other.</summary>
    public Uri? Address { get; } = Parse(url);

    public string Method { get; init; } = "POST";
    public ReadOnlyMemory<byte> Body { get; init; }

    /// <summary>The request or its answer holds a key or a password, which must not cross a network in clear.</summary>
    public bool IsLogin { get; init; }

    /// <summary>A name may stand more than once.</summary>
    public List<(string Name, string Value)> Headers { get; } =
        [("Host", Parse(url)?.Host ?? ""), ("Connection", "Keep-Alive"), ("Accept-Charset", "utf-8"),
            ("User-Agent", "Mozilla/5.0 (Zedivo3d)")];

    private static Uri? Parse(string url) => Uri.TryCreate(url, UriKind.Absolute, out Uri? address) ? address : null;
}
