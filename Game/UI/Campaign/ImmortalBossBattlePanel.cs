// Shell: the boss's four abilities and the damage done so far.
namespace Game.UI;

/// <summary>What the HUD adds for the event boss.</summary>
public sealed class ImmortalBossBattlePanel : Form
{
    public void OnShow(BattleInstance battle) { }

    public void OnAfterShow() { }

    public void UpdateContent() { }

    public void OnHide() { }
}
