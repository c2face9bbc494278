/*
 * Tests the operating system once, when the class is initialized, and keeps the answer; the first
 * match wins, and Unknown is left when none does.
 */
namespace Game.Core;

/// <summary>Names the platform of this client for its records.</summary>
public static class CommonPlatforms
{
    public static Platform Current { get; } =
        OperatingSystem.IsWindows() ? Platform.Windows
        : OperatingSystem.IsMacOS() ? Platform.MacOS
        : OperatingSystem.IsLinux() ? Platform.Linux
        : OperatingSystem.IsAndroid() ? Platform.Android
        : OperatingSystem.IsIOS() ? Platform.iOS
        : OperatingSystem.IsBrowser() ? Platform.Web
        : Platform.Unknown;
}
