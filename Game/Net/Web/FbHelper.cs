namespace Game.Net;

/// <summary>The game on a page of Facebook.</summary>
public static class FbHelper
{
    /// <summary>The languages that the network may report, as two-letter codes. A tag with a region is found by its beginning.</summary>
    private static readonly (string Tag, string Language)[] s_languages =
        [("en", "en"), ("ru", "ru"), ("ua", "uk"), ("by", "uk"), ("fr", "fr"), ("it", "it"), ("de", "de")];

    public static PageData<InitResult, UserAuthResult, UserInfoResult> WebGL { get; set; } = new();

    public static bool IsActivated() => WebGL.IsActivated(out InitResult? init) && init.result;

    public static bool GetUser(out ulong userId, out string? name, out string? accessToken, out int expiresIn)
    {
        bool isKnown = WebGL.GetUser(out UserAuthResult? auth, out UserInfoResult? user);
        userId = user.user_id;
        name = user.name;
        accessToken = auth.access_token;
        expiresIn = auth.expiresIn;
        return isKnown;
    }

    /// <summary>A two-letter code, or nothing when it is unknown.</summary>
    public static string GetLanguage() => WebGL.userAuth is { language: { Length: > 0 } tag }
        ? Array.Find(s_languages, known => tag.StartsWith(known.Tag, StringComparison.Ordinal)).Language ?? ""
        : "";

    public sealed class UserAuthResult
    {
        public ulong user_id;
        public string? access_token;
        public int expiresIn;
        public string? language;
    }

    public sealed class UserInfoResult
    {
        public ulong user_id;
        public string? name;
    }
}
