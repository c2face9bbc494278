namespace Game.Net;

public sealed class WebFacebookSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser() =>
        FbHelper.GetUser(out ulong id, out string? name, out string? accessToken, out int expiresIn)
            ? User($"{id}", name, ToJson(new { accessToken = accessToken ?? "", expiresIn }))
            : null;
}

public sealed class WebVkontatkeSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser() =>
        VkHelper.GetUser(out ulong id, out string? firstName, out string? lastName, out string? sign, out string? signKeys)
            ? User($"{id}", $"{firstName} {lastName}", ToJson(new { sign = sign ?? "", signKeys = signKeys ?? "" }))
            : null;
}

public sealed class WebOdnoklassnikiSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser() =>
        OkHelper.GetUser(out ulong id, out string? firstName, out string? lastName, out string? sessionKey, out string? authSig)
            ? User($"{id}", $"{firstName} {lastName}", ToJson(new { sessionKey = sessionKey ?? "", authSig = authSig ?? "" }))
            : null;
}

public sealed class WebYandexSocialPlugin : WebSocialPlugin
{
    private const string DEFAULT_NAME = "UNKNOWN PILOT";

    protected override SocialNetworkUserData? FindUser() =>
        YaHelper.GetUser(out string? id, out string? signature)
            ? User(id, DEFAULT_NAME, ToJson(new { signature = signature ?? "" }))
            : null;
}

public sealed class WebStandaloneSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser() =>
        StandaloneHelper.GetUser(out string id, out _, out string token) ? User(id, Names.GetRandomName(), token) : null;
}

public sealed class WebPelgarSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser() => PelgarWebHelper.GetUser(out string id, out string nick, out string token)
        ? User(id, nick.Length > 0 ? nick : Names.GetRandomName(), token)
        : null;
}
