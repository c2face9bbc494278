namespace Game.Data;

/// <summary>The clips that replace a ship's standard idle clips. An empty name leaves the standard one.</summary>
public sealed class IdleAnimationSet : Entity
{
    public const string STATE_NAME_DEFAULT_IDLE = "anim_ship_default_idle";
    public const string STATE_NAME_IDLE1 = "anim_ship_idle1";
    public const string STATE_NAME_IDLE2 = "anim_ship_idle2";
    public const string STATE_NAME_IDLE3 = "anim_ship_idle3";
    public const string STATE_NAME_IDLE4 = "anim_ship_idle4";

    [Member(1)] private string m_name = "";
    [Member(2)] private string m_defaultIdle = "";
    [Member(3)] private string m_idle1 = "";
    [Member(4)] private string m_idle2 = "";
    [Member(5)] private string m_idle3 = "";
    [Member(6)] private string m_idle4 = "";

    public override string Name => m_name;
    public string DefaultIdle => m_defaultIdle;
    public string Idle1 => m_idle1;
    public string Idle2 => m_idle2;
    public string Idle3 => m_idle3;
    public string Idle4 => m_idle4;
}

/// <summary>The idle sets, kept in the hero constants.</summary>
public sealed class IdleAnimationSetContainer : EntityContainer<IdleAnimationSet>;
