// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that a new league has more decks.</summary>
public sealed class GrandArenaNewDeckWindow : PlainWindow
{
    public LeagueType LeagueType { get; set; }
}
