/*
 * Turns JSON messages from the page into state of the network helpers or into calls of the
 * purchase callbacks. Data messages go through Take, which replaces a network's PageData as a
 * whole; token messages go through ReadToken, which unpacks a second JSON text from inside the
 * token; purchase messages go through EndPurchase or FailPurchase, which store nothing. They all
 * rely on Parse, which logs what it can't read and returns false, so that the earlier state stays.
 * Lost focus, a hidden window and, once Listen has been called, a pause of the application all
 * raise OnPauseRequired.
 */
using System.Buffers.Text;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Game.Net;

/// <summary>
/// What the page around a web build tells the game, each message as JSON. Sign-in data holds the user's proof and is never logged.
/// On a desktop all that comes is the pause of a minimised window.
/// </summary>
public static class WebGLReceiver
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(WebGLReceiver));

    /// <summary>A running battle must stop. Nothing that comes later resumes it.</summary>
    public static event Action? OnPauseRequired;

    /// <summary>
    /// The records keep their data in public fields, which the serializer skips without
    /// IncludeFields: they would come out with default values. WebGLPurchasingHelper writes its
    /// items with the same options.
    /// </summary>
    internal static JsonSerializerOptions Json { get; } = new() { IncludeFields = true };

    /// <summary>
    /// Call it once: each call adds another handler, and a single pause would then raise
    /// OnPauseRequired more than once.
    /// </summary>
    public static void Listen()
    {
        App.paused += paused =>
        {
            if (paused)
                OnPauseRequired?.Invoke();
        };
    }

    public static void WebGL_FbData(string? json) => FbHelper.WebGL = Take(nameof(WebGL_FbData), json, FbHelper.WebGL);

    public static void WebGL_VkData(string? json) =>
        VkHelper.WebGL.Data = Take(nameof(WebGL_VkData), json, VkHelper.WebGL.Data);

    public static void WebGL_OkData(string? json) =>
        OkHelper.WebGL.Data = Take(nameof(WebGL_OkData), json, OkHelper.WebGL.Data);

    public static void WebGL_YaData(string? json) =>
        YaHelper.WebGL.Data = Take(nameof(WebGL_YaData), json, YaHelper.WebGL.Data);

    public static void WebGL_StandaloneData(string? json)
    {
        // Token and text are set only together and after a full read, so a bad message leaves the
        // earlier sign-in whole.
        if (ReadToken(nameof(WebGL_StandaloneData), json, out string? text, out StandaloneHelper.XsollaJWTToken? token))
        {
            StandaloneHelper.WebGL.JwtToken = token;
            StandaloneHelper.WebGL.JwtTokenString = text;
        }
    }

    public static void WebGL_PelgarData(string? json)
    {
        if (ReadToken(nameof(WebGL_PelgarData), json, out string? text, out PelgarWebHelper.PelgarJWTToken? token))
        {
            PelgarWebHelper.WebGL.JwtToken = token;
            PelgarWebHelper.WebGL.JwtTokenString = text;
        }
    }

    /// <summary>
    /// The callbacks are looked up when the message comes, so a store that sets them after the
    /// start is still heard.
    /// </summary>
    public static void WebGL_VkPurchaseCompleted(string? json) =>
        EndPurchase(
            nameof(WebGL_VkPurchaseCompleted), json, VkHelper.WebGL.Callbacks.onPurchaseSuccess, VkHelper.WebGL.Callbacks.onPurchaseFailed);

    public static void WebGL_OkPurchaseCompleted(string? json) =>
        EndPurchase(
            nameof(WebGL_OkPurchaseCompleted), json, OkHelper.WebGL.Callbacks.onPurchaseSuccess, OkHelper.WebGL.Callbacks.onPurchaseFailed);

    public static void WebGL_YaPurchaseCompleted(string? json) =>
        EndPurchase(
            nameof(WebGL_YaPurchaseCompleted), json, YaHelper.WebGL.Callbacks.onPurchaseSuccess, YaHelper.WebGL.Callbacks.onPurchaseFailed);

    public static void WebGL_VkPurchaseFailed(string? json) =>
        FailPurchase(nameof(WebGL_VkPurchaseFailed), json, VkHelper.WebGL.Callbacks.onPurchaseFailed, static purchase => purchase.reason);

    /// <summary>
    /// A message without an error gives the reason "result=|method=|data=", as null is written as
    /// nothing.
    /// </summary>
    public static void WebGL_OkPurchaseFailed(string? json) =>
        FailPurchase(nameof(WebGL_OkPurchaseFailed), json, OkHelper.WebGL.Callbacks.onPurchaseFailed,
            static purchase => $"result={purchase.error?.result}|method={purchase.error?.method}|data={purchase.error?.data}");

    public static void WebGL_YaPurchaseFailed(string? json) =>
        FailPurchase(nameof(WebGL_YaPurchaseFailed), json, YaHelper.WebGL.Callbacks.onPurchaseFailed, static purchase => purchase.reason);

    public static void WebGL_WindowLostFocus() => RequirePause("Window lost focus");

    public static void WebGL_WindowHideEvent() => RequirePause("Window hide event");

    public static void WebGL_WindowGotFocus() => s_log.Error("Window got focus");

    public static void WebGL_WindowShowEvent() => s_log.Error("Window show event");

    private static void RequirePause(string why)
    {
        s_log.Error(why);
        OnPauseRequired?.Invoke();
    }

    /// <summary>What the message says, or what was known before if it can't be read.</summary>
    private static PageData<TInit, TAuth, TUser> Take<TInit, TAuth,
        TUser>(string message, string? json, PageData<TInit, TAuth, TUser> known)
        where TInit : class, new() where TAuth : class, new() where TUser : class, new()
    {
        s_log.Info(message);
        if (!Parse(message, json, out PageData<TInit, TAuth, TUser>? news))
            return known;

        // A message with init alone gets an empty userAuth and userInfo here, not those known
        // before: the parts aren't merged.
        news.Complete();
        return news;
    }

    /// <summary>Reads what a token says. Whether it is genuine is for the server to check.</summary>
    private static bool ReadToken<T>(string message, string? json, [NotNullWhen(true)] out string? text, [NotNullWhen(true)] out T? token)
        where T : class
    {
        s_log.Info(message);
        text = null;
        token = null;
        if (!Parse(message, json, out TokenMessage? outer))
            return false;

        text = outer.init ?? "";
        // The payload is the second of the parts between dots: "x.e30.y" gives "e30", which
        // decodes to "{}", while a text without a dot has none and is refused. Validity is checked
        // first because decoding throws on a malformed payload. The text is already set when this
        // fails, so callers use it only after true.
        if (text.Split('.') is not [_, var payload, ..] || !Base64Url.IsValid(payload))
        {
            s_log.Error($"{message}: no token");
            return false;
        }

        // The payload is JSON in its turn and goes through Parse again, so a broken one is logged
        // under the same message name.
        return Parse(message, System.Text.Encoding.UTF8.GetString(Base64Url.DecodeFromChars(payload)), out token);
    }

    private static void EndPurchase(string message, string? json, OnPurchaseSuccess? onSuccess, OnPurchaseFailed? onFailed)
    {
        s_log.Info($"{message}: json={json}");
        if (!Parse(message, json, out PurchaseMessage? purchase))
            return;

        // A message that leaves out success reads as false and so ends as a failure.
        if (purchase.success)
            onSuccess?.Invoke();
        else
            onFailed?.Invoke(purchase.storeSpecifiedId, "not completed");
    }

    private static void FailPurchase(string message, string? json, OnPurchaseFailed? onFailed, Func<PurchaseMessage, string?> getReason)
    {
        s_log.Info($"{message}: json={json}");
        // getReason runs only when onFailed is set, because the null-conditional call skips its
        // arguments otherwise.
        if (Parse(message, json, out PurchaseMessage? purchase))
            onFailed?.Invoke(purchase.storeSpecifiedId, getReason(purchase));
    }

    /// <summary>A message that can't be read changes nothing.</summary>
    private static bool Parse<T>(string message, string? json, [NotNullWhen(true)] out T? record) where T : class
    {
        record = null;
        try
        {
            // Null, an empty text and the JSON literal null all give a null record, which is
            // logged below and refused just like text that isn't JSON.
            record = string.IsNullOrEmpty(json) ? null : JsonSerializer.Deserialize<T>(json, Json);
        }
        catch (JsonException error)
        {
            // The error's own text may quote the message.
            s_log.Error($"{message}: no JSON at line {error.LineNumber}, byte {error.BytePositionInLine}");
            return false;
        }

        if (record == null)
            s_log.Error($"{message}: not parsed ");
        return record != null;
    }

    private sealed class TokenMessage
    {
        public string? init;
    }

    /// <summary>The fields of all networks; each fills some.</summary>
    private sealed class PurchaseMessage
    {
        public string? storeSpecifiedId;
        public bool success;
        public string? reason;
        public PurchaseError? error;
    }

    private sealed class PurchaseError
    {
        public string? method;
        public string? result;
        public string? data;
    }
}
