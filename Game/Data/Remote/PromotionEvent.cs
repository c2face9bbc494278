// Shell: its stored members, and the base of all event data.
namespace Game.Data;

/// <summary>A live event that raises gains, each by a fraction.</summary>
public sealed class PromotionEvent
{
    public float BattleDeckExpBoost { get; set; }
    public float BattlePlayerExpBoost { get; set; }
    public float BattleSilverBoost { get; set; }
    public float BattleRaidTicketsBoost { get; set; }
    public float ModulePointRegenBoost { get; set; }
}
