namespace Game.Net;

/// <summary>
/// The server that <c>--server HOST:PORT/WORD</c> leads to. The word admits the player there, and stands apart from the address: that is
/// logged, reported, and kept with his accounts.
/// </summary>
public static class Invitation
{
    /// <summary>Host and port; null when the game has a server of its own.</summary>
    public static string? Address => Line?.Split('/')[0];

    /// <summary>Null at a server that asks for none, since only this computer reaches it.</summary>
    public static string? Word => Line?.Split('/') is [_, { Length: > 0 } word, ..] ? word : null;

    /// <summary>Both, as another game on this machine needs them. Empty when the switch stands there without them.</summary>
    public static string? Line => Switches.Has("server") ? Read(Switches.Values("server")) : null;

    /// <summary>
    /// Whether others reach the server, too. Whoever runs it could use elsewhere what it learns of this player.
    /// </summary>
    public static bool IsShared => Address is { } address && (Word != null || !IsOnThisComputer(address));

    /// <summary>
    /// The address that a request really takes: the word comes before its path, if it goes to that server and to no other. Only whoever
    /// sends it asks for that.
    /// </summary>
    public static Uri Present(Uri address) => Word is { } word
        && Uri.TryCreate($"http://{Address}/", UriKind.Absolute, out Uri? invited)
        && (invited.Host, invited.Port) == (address.Host, address.Port)
            ? new Uri(address, $"/{word}{address.PathAndQuery}")
            : address;

    /// <summary>
    /// What counts of a word: letters and digits of any alphabet, '-' and '_'. Any other sign may have a meaning of its own in a shell or
    /// an address, or have stood behind the word in a chat.
    /// </summary>
    public static string Simplify(string word) =>
        string.Concat(word.Where(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_'));

    /// <summary>
    /// Who copies a line by hand, or from a chat, may bring a blank into it, which makes two values of one, and a capital. Some chats make
    /// a link of it.
    /// </summary>
    private static string Read(string[] typed)
    {
        string[] parts = string.Join('/', typed).Split(['/', ' '], StringSplitOptions.RemoveEmptyEntries);

        // A link begins with "http:" or "https:". The colon of an address has a port behind it.
        if (parts is [[.., ':'], ..])
            parts = parts[1..];
        return parts is [var address, .. { Length: > 0 } word]
            ? $"{address}/{Simplify(string.Concat(word)).ToLowerInvariant()}"
            : string.Concat(parts);
    }

    private static bool IsOnThisComputer(string address) =>
        Uri.TryCreate($"http://{address}/", UriKind.Absolute, out Uri? uri) && uri.IsLoopback;
}
