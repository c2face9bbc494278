/*
 * Defines the serialized faction record, with its name, icon and colour, and a container type that
 * adds nothing of its own to EntityContainer.
 */
namespace Game.Data;

/// <summary>Who built a ship.</summary>
public sealed class HeroFaction : Entity
{
    public static readonly int s_trashMobFactionId = 6;

    [Member(1)] private string m_name = "";
    [Member(2)] private string m_icon = "";
    [Serialize] private Color m_color = Color.white;

    public override string Name => m_name;
    public string Icon => m_icon;
    public Color Color => m_color;
}

/// <summary>The factions.</summary>
public sealed class HeroFactionContainer : EntityContainer<HeroFaction>;
