using System.Text.Json;

namespace Game.Net;

/// <summary>Hands purchases to the page.</summary>
public static class WebGLPurchasingHelper
{
    /// <summary>Takes a purchase as JSON and tells whether it has begun. Null where no page is around the game.</summary>
    public static Func<string, bool>? Page { get; set; }

    public static bool PurchaseItem(Item item) => Page?.Invoke(JsonSerializer.Serialize(item, WebGLReceiver.Json)) == true;

    public sealed class Item
    {
        public string? name;
        public string? desc;
        public string? storeSpecifiedId;
        public int price;
    }
}
