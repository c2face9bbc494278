namespace Game.Data;

/// <summary>Where on the battlefield a role belongs.</summary>
public enum BattlefieldRow { Front = 0, Middle = 1, Back = 2 }

/// <summary>What a ship is for: it decides its row and its crit chance.</summary>
public sealed class HeroRole : Entity
{
    public static readonly int s_trashMobRoleId = 6;

    [Member(1)] private string m_name = "";
    [Member(2)] private BattlefieldRow m_row;
    [Member(3)] private string m_icon = "";
    [Member(4)] private LinearTableFunction m_rankToCritChance = new("Rank", "CritChance");
    [Serialize] private Color m_color = Color.white;

    public override string Name => m_name;
    public BattlefieldRow Row => m_row;
    public string Icon => m_icon;
    public Color Color => m_color;
    public string HDIcon => m_icon + "_big";

    public int GetCritChance(float rank) => m_rankToCritChance.Count == 0 ? 0 : m_rankToCritChance.EvaluateAndRoundToInt(rank);
}

/// <summary>The roles, in the order that role masks count.</summary>
public sealed class HeroRoleContainer : EntityContainer<HeroRole>;
