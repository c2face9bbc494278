namespace Game.Data;

/// <summary>A modifier at one of its levels.</summary>
public sealed class AbilityModifier
{
    public AbilityModifier(AbilityModifierData data) => Data = data;

    public AbilityModifier(AbilityModifierNode node, int level)
    {
        Data = node.AbilityModifier ?? throw new ArgumentException($"There is no modifier {node.AbilityModifierId}", nameof(node));
        Level = level;
        Node = node;
    }

    public AbilityModifierData Data { get; }

    /// <summary>Counted from 0.</summary>
    public int Level { get; }

    /// <summary>The node of the tree that offered it.</summary>
    public AbilityModifierNode? Node { get; }

    public float Value => Data.Values[Level];
    public string Expression => Data.Expressions[Level];
}
