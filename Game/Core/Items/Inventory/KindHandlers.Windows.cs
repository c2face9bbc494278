namespace Game.Core;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
internal static partial class KindHandlers
{
    /// <summary>Says so, unless the player wants to hear no more of it today.</summary>
    public static void HandleCapped(ItemPack pack)
    {
        bool isMutedToday = Player.InventoryCappedTs >= TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDayStart);
        if (pack.ItemData is { } item && !isMutedToday)
            InventoryCapWarningWindowTask.Queue(item);
    }
}
