// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls over a battle.</summary>
public sealed class BattleHud : Window
{
    public BattleInstance? BattleInstance { get; set; }
    public AbilityPanel AbilityPanel => GetOrAdd<AbilityPanel>();
}
