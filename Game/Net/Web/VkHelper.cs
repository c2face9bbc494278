// Shell: what the hosting page tells of its user.
namespace Game.Net;

/// <summary>The game on a page of VK.</summary>
public static class VkHelper
{
    public static class WebGL
    {
        /// <summary>Who hears of purchases. The store of the web build sets them.</summary>
        public static class Callbacks
        {
            public static OnPurchaseSuccess? onPurchaseSuccess { get; set; }
            public static OnPurchaseCompleted? onPurchaseCompleted { get; set; }
            public static OnPurchaseFailed? onPurchaseFailed { get; set; }
        }
    }
}
