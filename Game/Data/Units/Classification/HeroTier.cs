namespace Game.Data;

/// <summary>How rare a ship is.</summary>
public sealed class HeroTier : Entity
{
    public static readonly int s_trashMobTierId = 6;

    [Member(1)] private string m_name = "";
    [Member(2)] private string m_icon = "";
    [Serialize] private Color m_color = Color.white;

    public override string Name => m_name;
    public string Icon => m_icon;
    public Color Color => m_color;
}

/// <summary>The tiers, in the order that tier masks count.</summary>
public sealed class HeroTierContainer : EntityContainer<HeroTier>;
