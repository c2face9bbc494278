// Shell: fixed ticks, refresh, stacking, copies and the calls to the view.
namespace Game.Battle;

public enum ConditionTickType { None = 0, EveryFrame = 1 }

/// <summary>A timed buff or debuff on one unit.</summary>
public abstract class ConditionBase(ConditionType type, float duration)
{
    public static readonly IReadOnlyList<ConditionType> Types = Enum.GetValues<ConditionType>();

    public ConditionType Type => type;
    public float TimeLeft { get; set; } = duration;
    public bool NoVisualEffect { get; set; }
    public bool NoCombatText { get; set; }
    public bool UseCustomCombatText { get; set; }
    public string? CustomCombatText { get; set; }
}

/// <summary>The presentation of one condition; this one shows nothing.</summary>
public class ConditionBaseVirtualView(ConditionBase logic)
{
    protected ConditionBase Logic => logic;
}
