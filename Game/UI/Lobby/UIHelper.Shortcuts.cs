// Shell: finding the shortcuts and following them.
namespace Game.UI;

public static partial class UIHelper
{
    /// <summary>Explains a locked episode with its live event; there are no live events to show so far.</summary>
    public static void OnEpisodeLockIsActive(EpisodeData episode) => KzLog.Info($"Episode {episode.Id} is locked");

    /// <summary>One way to get something that the player lacks.</summary>
    public sealed class ShipSearchShortcut
    {
        /// <summary>Following it leaves the game state.</summary>
        public bool WindowStackSaveRequired { get; set; }
    }
}
