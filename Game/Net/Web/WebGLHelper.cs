namespace Game.Net;

/// <summary>What the game wants from the page around it. On a desktop there is none, so most of it does nothing.</summary>
public static class WebGLHelper
{
    public enum Type { Vk = 0, Ok = 1, Ya = 2, Fb = 3, Standalone = 4, Pelgar = 5 }

    /// <summary>On whose page the game runs. False when on nobody's; the type says nothing then.</summary>
    public static bool GetType(out Type type)
    {
        (Type Type, bool IsHere)[] pages =
        [
            (Type.Vk, VkHelper.IsActivated()), (Type.Ok, OkHelper.IsActivated()), (Type.Ya, YaHelper.IsActivated()),
            (Type.Fb, FbHelper.IsActivated()), (Type.Standalone, StandaloneHelper.IsActivated()),
            (Type.Pelgar, PelgarWebHelper.IsActivated()),
        ];
        (type, bool isHere) = Array.Find(pages, page => page.IsHere);
        return isHere;
    }

    /// <summary>Tells the page who plays.</summary>
    public static bool SetUserId(string userId) => false;

    public static void OpenURL(string link) => ApplicationEx.OpenURL(link);

    /// <summary>Drops what the browser has stored, and loads the page again.</summary>
    public static void ClearCacheAndDb(bool reloadAfterClear)
    {
    }
}
