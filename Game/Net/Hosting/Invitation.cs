namespace Game.Net;

/// <summary>
/// The server that <c>--server HOST:PORT/WORD</c> leads to. The word admits the player there, and stands apart from the address: that is
/// logged, reported, and kept with his accounts.
/// </summary>
public static class Invitation
{
    /// <summary>Host and port; null when the game has a server of its own.</summary>
    public static string? Address => Line?.Split('/')[0];

    /// <summary>Both, as another game on this machine needs them.</summary>
    public static string? Line => Switches.Value("server");

    /// <summary>
    /// The address that a request really takes: the word comes before its path, if it goes to that server and to no other. Only whoever
    /// sends it asks for that.
    /// </summary>
    public static Uri Present(Uri address) => Line?.Split('/') is [var server, { Length: > 0 } word, ..]
        && Uri.TryCreate($"http://{server}/", UriKind.Absolute, out Uri? invited)
        && (invited.Host, invited.Port) == (address.Host, address.Port)
            ? new Uri(address, $"/{word}{address.PathAndQuery}")
            : address;
}
