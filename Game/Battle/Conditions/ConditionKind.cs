using System.Reflection;

namespace Game.Battle;

/// <summary>
/// What the game knows of a kind of condition: how an ability builds it, a working example, and the sign on a ship that holds it. Each
/// condition's class says this of itself, in a static field that is found by its type.
/// </summary>
public sealed class ConditionKind(ConditionType type)
{
    private static readonly Dictionary<ConditionType, ConditionKind> s_kinds = FindAll().ToDictionary(kind => kind.Type);

    public static IReadOnlyCollection<ConditionKind> All => s_kinds.Values;

    public ConditionType Type => type;

    /// <summary>
    /// Null for a kind that only another one brings. The result is null where an action adds nothing, such as a stun without a duration.
    /// </summary>
    public Func<ConditionFactory, ConditionBase?>? Build { get; init; }

    /// <summary>What it is to its ship: combat texts are coloured by it, and a destroyer sheds what harms it between two waves.</summary>
    public required ConditionEffect Effect { get; init; }

    /// <summary>The builder makes an ability of it; start from here when a ship needs the kind for the first time.</summary>
    public required ConditionSample Sample { get; init => field = value with { Kind = type }; }

    /// <summary>The template that marks a ship; null for a kind with a look of its own.</summary>
    public string? Sign { get; init; }

    public static ConditionKind? Find(ConditionType type) => s_kinds.GetValueOrDefault(type);

    private static IEnumerable<ConditionKind> FindAll() =>
        from condition in typeof(ConditionBase).Assembly.GetTypes()
        where condition.IsSubclassOf(typeof(ConditionBase))
        from info in condition.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
        where info.FieldType == typeof(ConditionKind)
        let kind = (ConditionKind)info.GetValue(null)!
        orderby kind.Type
        select kind;
}
