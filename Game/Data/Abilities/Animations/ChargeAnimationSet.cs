namespace Game.Data;

/// <summary>The clips that replace a ship's standard charge clips. An empty name leaves the standard one.</summary>
public sealed class ChargeAnimationSet : Entity
{
    public const string STATE_NAME_BEGIN = "anim_ship_charge_begin";
    public const string STATE_NAME_MIDDLE = "anim_ship_charge_middle";
    public const string STATE_NAME_END = "anim_ship_charge_end";

    [Member(1)] private string m_name = "";
    [Member(2)] private string m_begin = "";
    [Member(3)] private string m_middle = "";
    [Member(4)] private string m_end = "";

    public override string Name => m_name;
    public string Begin => m_begin;
    public string Middle => m_middle;
    public string End => m_end;
}

/// <summary>The charge sets, kept in the hero constants.</summary>
public sealed class ChargeAnimationSetContainer : EntityContainer<ChargeAnimationSet>;
