/*
 * Feeds the web receiver the JSON that a page would send, then signs in and compares the account
 * that comes out. The page cases share one test: its sign-in fails before the message, succeeds
 * after it, and still succeeds after messages that can't be parsed. A helper turns a finished
 * login task into one line of text, so a single comparison covers id, name and legacy id. Other
 * tests read the parsed messages through the helpers or listen to the purchase callbacks. The
 * receiver and the helpers are static, so a message stays in force for the later steps of a test.
 */
using System.Buffers.Text;
using System.Text;

namespace Tests;

/// <summary>Signing in to the accounts of web pages, whose messages the test sends.</summary>
public sealed class AccountPluginTests : PlayerTest
{
    /// <summary>
    /// The id is the largest unsigned 64-bit number, which a signed or floating-point field would
    /// spoil. The last name is missing, so the expected name keeps the joining space: 'Ivo '.
    /// </summary>
    private const string VK = """
        {"init": {"result": true}, "userAuth": {"sign": "s", "sign_keys_as_query": "a,b", "language": "russian"},
         "userInfo": {"id": 18446744073709551615, "first_name": "Ivo"}}
        """;
    private const string FB = """
        {"init": {"result": true}, "userAuth": {"access_token": "t", "expiresIn": 7, "language": "de-DE"},
         "userInfo": {"user_id": 5, "name": "Ivo"}}
        """;
    private const string OK = """
        {"init": {"result": true}, "userAuth": {"session_key": "k", "auth_sig": "g"},
         "userInfo": {"uid": 5, "first_name": "Ivo", "last_name": "Lund"}}
        """;
    /// <summary>
    /// Without a name the sign-in falls back to 'UNKNOWN PILOT'. The language sits deeper than in
    /// the other messages, under environment and i18n.
    /// </summary>
    private const string YA = """
        {"init": {"result": true}, "userAuth": {"signature": "g"},
         "userInfo": {"user_id": "u5", "environment": {"i18n": {"lang": "kk"}}}}
        """;

    /// <summary>
    /// The last argument is what LogIn must return: the id with its network in front, the name in
    /// quotes, then the legacy id, which repeats the sign-in fields under other names.
    /// </summary>
    private static IEnumerable<TestCaseData> Pages()
    {
        static TestCaseData Page(SocialType type, Action<string?> tell, string json, string user) =>
            new TestCaseData(type, tell, json, user).SetName($"{type}");

        yield return Page(
            SocialType.WebVk, WebGLReceiver.WebGL_VkData, VK, """WebVk_18446744073709551615 'Ivo ' WebVk_{"sign":"s","signKeys":"a,b"}""");
        yield return Page(SocialType.WebFb, WebGLReceiver.WebGL_FbData, FB, """WebFb_5 'Ivo' WebFb_{"accessToken":"t","expiresIn":7}""");
        yield return Page(
            SocialType.WebOk, WebGLReceiver.WebGL_OkData, OK, """WebOk_5 'Ivo Lund' WebOk_{"sessionKey":"k","authSig":"g"}""");
        yield return Page(SocialType.WebYa, WebGLReceiver.WebGL_YaData, YA, """WebYa_u5 'UNKNOWN PILOT' WebYa_{"signature":"g"}""");
        // This page sends just a token. The id and the name come from its payload, and the legacy
        // id holds the whole token instead of JSON.
        yield return Page(
            SocialType.WebPelgar, WebGLReceiver.WebGL_PelgarData, Token("""{"uid": "u5", "nick": "Ivo"}"""),
            $"WebPelgar_u5 'Ivo' WebPelgar_{TokenText("""{"uid": "u5", "nick": "Ivo"}""")}");
    }

    [TestCaseSource(nameof(Pages))]
    public void APageSignsItsUserIn(SocialType type, Action<string?> tell, string json, string user)
    {
        // Holds only while no earlier message for this network is left in the static state.
        Assert.That(LogIn(type), Is.EqualTo($"Failed {type}_auth_error_key"));

        tell(json);
        Assert.That(LogIn(type), Is.EqualTo(user));

        // Both callbacks may be null; an exception here would fail the test.
        SocialPluginBase.GetPluginBySocialType(type, isAutoLogin: false)!.GetPlayerData(callback: null, errorCallback: null);
        tell("{broken");
        tell("");
        Assert.That(LogIn(type), Is.EqualTo(user), "what can't be read changes nothing");
        // The message carries the sign-in keys, so its full text must not turn up in a log entry.
        Assert.That(Logged.ConvertAll(entry => entry.Text), Has.None.Contains(json));
    }

    [Test]
    public void AnAccountWithAProviderIsTheTokensSubject()
    {
        WebGLReceiver.WebGL_StandaloneData(Token("""{"sub": "u5"}"""));

        // The payload has no name, so the check leaves open what stands between the quotes.
        Assert.That(LogIn(SocialType.WebStandalone), Does.StartWith("WebStandalone_u5 '").And.EndsWith(TokenText("""{"sub": "u5"}""")));
        Assert.That(StandaloneHelper.GetUser(out _, out string provider, out _), Is.True);
        Assert.That(provider, Is.Empty);
    }

    [Test]
    public void TheLanguagesOfPages()
    {
        WebGLReceiver.WebGL_VkData(VK);
        WebGLReceiver.WebGL_FbData(FB);
        WebGLReceiver.WebGL_YaData(YA);
        // A word, a culture name and a bare code all come out as two letters: "russian" gives
        // "ru", "de-DE" gives "de", and "kk" gives "ru".
        Assert.That((VkHelper.GetLanguage(), FbHelper.GetLanguage(), YaHelper.GetLanguage()), Is.EqualTo(("ru", "de", "ru")));
        Assert.That((WebGLHelper.GetType(out WebGLHelper.Type page), page), Is.EqualTo((true, WebGLHelper.Type.Vk)));

        WebGLReceiver.WebGL_VkData("""{"userInfo": {"id": 5}}""");
        Assert.That((VkHelper.GetLanguage(), VkHelper.IsActivated()), Is.EqualTo(("", false)), "a message replaces all three parts");
        // The return value and the result differ: the call returns true though this message had no
        // init part, and the result is then false.
        Assert.That((VkHelper.WebGL.Data.IsActivated(out VkHelper.VkInitResult? told), told.result), Is.EqualTo((true, false)),
            "a page that has told of its network need not be its host");
        // No message has come for this network, yet the out value is an object with uid 0, not
        // null.
        Assert.That((OkHelper.WebGL.Data.GetUserInfo(out OkHelper.UserInfoResult? nobody), nobody.uid), Is.EqualTo((false, 0UL)));
    }

    [Test]
    public void PurchasesAreReported()
    {
        List<string?> heard = [];
        OkHelper.WebGL.Callbacks.onPurchaseSuccess = () => heard.Add("paid");
        OkHelper.WebGL.Callbacks.onPurchaseFailed = (id, reason) => heard.Add($"{id}: {reason}");
        WebGLReceiver.WebGL_OkPurchaseCompleted("""{"storeSpecifiedId": "gold", "success": true}""");
        // A missing "success" counts as false, so this message reaches the failure callback with
        // the reason "not completed".
        WebGLReceiver.WebGL_OkPurchaseCompleted("""{"storeSpecifiedId": "gold"}""");
        WebGLReceiver.WebGL_OkPurchaseFailed("""{"storeSpecifiedId": "gold", "error": {"method": "m", "result": "r", "data": "d"}}""");
        // Without an error object the reason keeps its three labels, with nothing after them.
        WebGLReceiver.WebGL_OkPurchaseFailed("""{"storeSpecifiedId": "gold"}""");

        Assert.That(heard, Is.EqualTo(
            new[] { "paid", "gold: not completed", "gold: result=r|method=m|data=d", "gold: result=|method=|data=" }));
    }

    [Test]
    public void TheDevicesOwnAccountNeedsNoSignIn()
    {
        Assert.That(LogIn(SocialType.Empty), Does.Match("^Empty_[0-9a-f]{64} 'Editor' $"));
        Assert.That(SocialPluginBase.GetPluginBySocialType(SocialType.GooglePlay, isAutoLogin: false), Is.Null);
        // The flag doesn't select another plugin: both calls return the same object, so its state
        // is shared.
        Assert.That(
            SocialPluginBase.GetPluginBySocialType(SocialType.Empty, isAutoLogin: false),
            Is.SameAs(SocialPluginBase.GetPluginBySocialType(SocialType.Empty, isAutoLogin: true)));
    }

    /// <summary>
    /// Three parts joined by dots, as in a JSON Web Token. Only the middle one is encoded JSON, and
    /// the expected ids come from there.
    /// </summary>
    private static string TokenText(string payload) => $"h.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(payload))}.s";

    /// <summary>
    /// Here "init" is a string, not an object as in the other messages. The doubled dollar sign
    /// keeps single braces literal, as the JSON needs.
    /// </summary>
    private static string Token(string payload) => $$"""{"init": "{{TokenText(payload)}}"}""";

    private static string LogIn(SocialType type)
    {
        var login = new SocialNetworkLoginTask(type, isAutoLogin: false, onSuccess: null);
        login.Run();
        Until(() => login.HasFinished);
        SocialNetworkUserData user = login.SocialUserData;
        return login.LoginState == SocialNetworkLoginTask.LoginTaskState.Succeeded
            ? $"{user.socialNetworkUid} '{user.name}' {user.socialNetworkLegacyUid}"
            : $"{login.LoginState} {login.Error}";
    }
}
