/*
 * Keeps what the page of Yandex has told and reads the user and the language out of it. The user's
 * id is a string here, and the language lies deep in the user's record, not in the sign-in part.
 * Purchases go out through WebGLPurchasingHelper, and their outcome comes back through
 * WebGL.Callbacks, which WebGLReceiver invokes.
 */
namespace Game.Net;

/// <summary>The game on a page of Yandex.</summary>
public static class YaHelper
{
    public static bool IsActivated() => WebGL.Data.IsActivated(out InitResult? init) && init.result;

    public static bool GetUser(out string? userId, out string? signature)
    {
        bool isKnown = WebGL.Data.GetUser(out UserAuthResult? auth, out UserInfoResult? user);
        userId = user.user_id;
        signature = auth.signature;
        return isKnown;
    }

    /// <inheritdoc cref="FbHelper.GetLanguage"/>
    public static string GetLanguage() => WebGL.Data.userInfo?.environment?.i18n?.lang switch
    {
        "ru" or "kk" or "uz" => "ru",
        "uk" => "uk",
        "be" => "be",
        "en" => "en",
        _ => "",
    };

    /// <summary>False in any case: the network tells later.</summary>
    public static bool PurchaseItem(WebGLPurchasingHelper.Item item)
    {
        // The page's answer is dropped; success or failure is known once WebGL_YaPurchaseCompleted
        // or WebGL_YaPurchaseFailed is called in WebGLReceiver.
        WebGLPurchasingHelper.PurchaseItem(item);
        return false;
    }

    public static class WebGL
    {
        public static PageData<InitResult, UserAuthResult, UserInfoResult> Data { get; set; } = new();
        public static PurchaseCallbacks Callbacks { get; } = new();
    }

    public sealed class UserAuthResult
    {
        public string? signature;
    }

    public sealed class UserInfoResult
    {
        public string? user_id;
        public Surroundings? environment;
    }

    public sealed class Surroundings
    {
        public App? app;
        public Browser? browser;
        /// <summary>
        /// GetLanguage reads lang from here and not from browser; a null on the way gives an empty
        /// string.
        /// </summary>
        public Locale? i18n;
        public string? payload;
    }

    public sealed class App
    {
        public string? id;
    }

    public sealed class Browser
    {
        public string? lang;
    }

    public sealed class Locale
    {
        public string? lang;
        public string? tld;
    }
}
