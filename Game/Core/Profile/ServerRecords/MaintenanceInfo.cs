namespace Game.Core;

/// <summary>Which platforms the server has closed for maintenance.</summary>
public sealed class MaintenanceInfo
{
    [Member(1)] public bool IsAndroidMaintenanceEnabled { get; set; }
    [Member(2)] public bool IsIOSMaintenanceEnabled { get; set; }
}
