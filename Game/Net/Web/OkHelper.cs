/*
 * Answers who plays on the page of OK and passes purchases on to that page. WebGLReceiver replaces
 * WebGL.Data as a whole with each data message it can read, so an answer can change between two
 * calls. How a purchase ended comes later, through WebGL.Callbacks.
 */
namespace Game.Net;

/// <summary>The game on a page of OK.</summary>
public static class OkHelper
{
    public static bool IsActivated() => WebGL.Data.IsActivated(out InitResult? init) && init.result;

    public static bool GetUser(out ulong userId, out string? firstName, out string? lastName, out string? sessionKey, out string? authSig)
    {
        // Neither record is null here, even before the page has sent anything: userId then reads
        // 0, the strings null, and the result is false.
        bool isKnown = WebGL.Data.GetUser(out UserAuthResult? auth, out UserInfoResult? user);
        userId = user.uid;
        firstName = user.first_name;
        lastName = user.last_name;
        sessionKey = auth.session_key;
        authSig = auth.auth_sig;
        return isKnown;
    }

    /// <summary>The network has one language.</summary>
    public static string GetLanguage() => "ru";

    public static bool PurchaseItem(WebGLPurchasingHelper.Item item) => WebGLPurchasingHelper.PurchaseItem(item);

    public static class WebGL
    {
        public static PageData<InitResult, UserAuthResult, UserInfoResult> Data { get; set; } = new();
        public static PurchaseCallbacks Callbacks { get; } = new();
    }

    public sealed class UserAuthResult
    {
        public string? logged_user_id;
        public string? session_key;
        public string? auth_sig;
    }

    public sealed class UserInfoResult
    {
        public ulong uid;
        public string? first_name;
        public string? last_name;
        public Location? location;
        public string? pic128x128;
    }

    public sealed class Location
    {
        public string? city;
        public string? country;
        public string? countryCode;
        public string? countryName;
    }
}
