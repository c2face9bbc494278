// Shell: asking the server; there is no clan war so far.
namespace Game.Modes;

/// <summary>Keeps the state of the clan war up to date.</summary>
public sealed class ClanWarStateObserverTask
{
    public static Action? OnRequestComplete { get; set; }

    /// <summary>Null until the server has told it.</summary>
    public static ClanWarInfo? ClanWarInfo { get; set; }

    public static bool IsValidData => ClanWarInfo != null;
}
