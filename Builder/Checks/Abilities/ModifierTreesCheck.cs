/*
 * Reports a second tree for the same ability id and nodes whose modifier is missing, going through
 * each tree with Flatten, which ModifierGainsCheck uses too.
 */
namespace Builder;

/// <summary>An ability id has one tree, and every node names a modifier.</summary>
public sealed class ModifierTreesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        var abilities = new HashSet<int>();
        foreach (AbilityModifierTree tree in AbilityModifierTreeStorage.Instance.Items)
        {
            if (!abilities.Add(tree.AbilityId))
                build.Error(tree, $"ability {tree.AbilityId} has a tree already; actives and passives count together");

            foreach (AbilityModifierNode node in Flatten(tree.Nodes).Where(node => node.AbilityModifier == null))
                build.Error(tree, $"there is no modifier {node.AbilityModifierId}");
        }
    }

    /// <summary>
    /// Each node comes before its children, depth first: A with children B and C, and D under B,
    /// gives A, B, D, C.
    /// </summary>
    internal static IEnumerable<AbilityModifierNode> Flatten(IEnumerable<AbilityModifierNode> nodes) =>
        nodes.SelectMany(node => Flatten(node.Nodes).Prepend(node));
}
