/*
 * Each FindUser here asks one helper for the current user, writes the outcome to the log without
 * the credentials, and turns it into a SocialNetworkUserData through User, or returns null when
 * nobody was found. The third argument of User carries the sign-in proof: JSON for the first four
 * classes, the helper's token unchanged for the last two. SocialPluginBase.GetPluginBySocialType
 * makes these adapters by SocialType and keeps them.
 */
namespace Game.Net;

public sealed class WebFacebookSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = FbHelper.GetUser(out ulong userId, out string? name, out string? accessToken, out int expiresIn);
        KzLog.Info($"Auth: userFound={userFound}, userId={userId}, name={name}, expiresIn={expiresIn}");
        // The numeric id is formatted as text for User, and a null token becomes an empty string.
        // The property expiresIn takes its name from the local variable, so renaming that variable
        // changes the object that ToJson receives.
        return userFound ? User($"{userId}", name, ToJson(new { accessToken = accessToken ?? "", expiresIn })) : null;
    }
}

public sealed class WebVkontatkeSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = VkHelper.GetUser(
            out ulong userId, out string? firstName, out string? lastName, out string? sign, out string? signKeys);
        KzLog.Info($"Auth: userFound={userFound}, userId={userId}, userFirstName={firstName}, userLastName={lastName}" +
            $"  language={VkHelper.GetLanguage()}");
        // A null name part formats as nothing, while the space between the parts stays.
        return userFound
            ? User($"{userId}", $"{firstName} {lastName}", ToJson(new { sign = sign ?? "", signKeys = signKeys ?? "" })) : null;
    }
}

public sealed class WebOdnoklassnikiSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = OkHelper.GetUser(
            out ulong userId, out string? firstName, out string? lastName, out string? sessionKey, out string? authSig);
        KzLog.Info($"Auth: userFound={userFound}, userId={userId}, userFirstName={firstName}, userLastName={lastName}");
        return userFound
            ? User($"{userId}", $"{firstName} {lastName}", ToJson(new { sessionKey = sessionKey ?? "", authSig = authSig ?? "" })) : null;
    }
}

public sealed class WebYandexSocialPlugin : WebSocialPlugin
{
    private const string DEFAULT_NAME = "UNKNOWN PILOT";

    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = YaHelper.GetUser(out string? userId, out string? signature);
        KzLog.Info($"Auth: userFound={userFound}, userId={userId}");
        // The helper gives an id and a signature but no name, so the constant stands in.
        return userFound ? User(userId, DEFAULT_NAME, ToJson(new { signature = signature ?? "" })) : null;
    }
}

public sealed class WebStandaloneSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = StandaloneHelper.GetUser(out string userId, out _, out string token);
        KzLog.Info($"Auth: userFound={userFound}, userId={userId}");
        // The random name is drawn anew at each call that finds a user, so the same userId can
        // come back under another name.
        return userFound ? User(userId, Names.GetRandomName(), token) : null;
    }
}

public sealed class WebPelgarSocialPlugin : WebSocialPlugin
{
    protected override SocialNetworkUserData? FindUser()
    {
        bool userFound = PelgarWebHelper.GetUser(out string userId, out string nickname, out string token);
        KzLog.Info($"Auth: userFound = {userFound}, userId = {userId}, nickname = {nickname}");
        // The length is read only for a found user, so the nickname must not be null then; an
        // empty one is replaced by a random name.
        return userFound ? User(userId, nickname.Length > 0 ? nickname : Names.GetRandomName(), token) : null;
    }
}
