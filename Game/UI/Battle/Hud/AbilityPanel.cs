// Shell: the buttons.
namespace Game.UI;

/// <summary>The buttons of the player's abilities.</summary>
public sealed class AbilityPanel : Component
{
    public void OnBeginDrag(BattlePos position, int abilityIndex) { }

    public void OnEndDrag(BattlePos position, int abilityIndex) { }
}
