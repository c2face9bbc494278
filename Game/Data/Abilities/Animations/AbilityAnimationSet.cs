namespace Game.Data;

/// <summary>The clips that replace a ship's standard ability clips. An empty name leaves the standard one.</summary>
public sealed class AbilityAnimationSet : Entity
{
    public const string STATE_NAME_BEGIN = "anim_ship_ability_begin";
    public const string STATE_NAME_MIDDLE = "anim_ship_ability_middle";
    public const string STATE_NAME_END = "anim_ship_ability_end";

    [Member(1)] private string m_name = "";
    [Member(2)] private string m_begin = "";
    [Member(3)] private string m_middle = "";
    [Member(4)] private string m_end = "";
    [Member(5)] private bool m_useAbilityImmediately; // the sequences start without waiting for the animation

    public override string Name => m_name;
    public string Begin => m_begin;
    public string Middle => m_middle;
    public string End => m_end;
    public bool UseAbilityImmediately => m_useAbilityImmediately;
}

/// <summary>The ability sets, kept in the ability constants.</summary>
public sealed class AbilityAnimationSetContainer : EntityContainer<AbilityAnimationSet>;
