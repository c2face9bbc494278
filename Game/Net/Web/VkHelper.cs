/*
 * Tells who plays on the page of VK and in which language, out of the data that WebGLReceiver last
 * stored in WebGL.Data, and hands purchases to the page. Before the first message that data is an
 * empty PageData, so the questions still have answers: no user, an empty language, not activated.
 * The receiver invokes the members of WebGL.Callbacks when the page reports on a purchase.
 */
namespace Game.Net;

/// <summary>The game on a page of VK.</summary>
public static class VkHelper
{
    /// <summary>
    /// Complete fills in a missing init, so after a message it is there in any case, and the flag
    /// in it decides.
    /// </summary>
    public static bool IsActivated() => WebGL.Data.IsActivated(out VkInitResult? init) && init.result;

    public static bool GetUser(out ulong userId, out string? firstName, out string? lastName, out string? sign, out string? signKeys)
    {
        bool isKnown = WebGL.Data.GetUser(out UserAuthResult? auth, out UserInfoResult? user);
        userId = user.id;
        firstName = user.first_name;
        lastName = user.last_name;
        sign = auth.sign;
        signKeys = auth.sign_keys_as_query;
        return isKnown;
    }

    /// <inheritdoc cref="FbHelper.GetLanguage"/>
    public static string GetLanguage() => WebGL.Data.userAuth?.language switch
    {
        "russian" => "ru",
        "ukrainian" => "uk",
        "belarusian" => "be",
        "english" => "en",
        _ => "",
    };

    /// <summary>
    /// False when no page is set or the page declines; true doesn't mean that the purchase has been
    /// completed.
    /// </summary>
    public static bool PurchaseItem(WebGLPurchasingHelper.Item item) => WebGLPurchasingHelper.PurchaseItem(item);

    public static class WebGL
    {
        public static PageData<VkInitResult, UserAuthResult, UserInfoResult> Data { get; set; } = new();
        public static PurchaseCallbacks Callbacks { get; } = new();
    }

    public sealed class VkInitResult : InitResult
    {
        public uint request_id;
    }

    public sealed class UserAuthResult
    {
        public ulong user_id;
        public string? sign;
        public string? sign_keys_as_query;
        public string? language;
    }

    public sealed class UserInfoResult
    {
        public ulong id;
        public uint request_id;
        public string? first_name;
        public string? last_name;
        public int sex;
        public string? bdate;
        public Place? city;
        public Place? country;
        public string? photo_100;
        public string? photo_200;
        public string? photo_max_orig;
        public int timezone;
    }

    public sealed class Place
    {
        public ulong id;
        public string? title;
    }
}
