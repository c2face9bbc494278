/*
 * Reports abilities without sequences and cursor indexes that point outside the list.
 */
namespace Builder;

/// <summary>An ability does something, and its cursor shows one of its sequences.</summary>
public sealed class SequencesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (IAbilityData ability in Checked.Abilities)
        {
            int count = ability.ActionSequences.Count;
            // Empty lists are handled first, as no index could fit them. With 3 sequences, 0 to 2
            // are valid; passives are not asked for an index.
            if (count == 0)
                build.Error(ability, "m_actionSequences is empty");
            else if (ability is AbilityData { CursorReferenceIndex: var index } && (index < 0 || index >= count))
                build.Error(ability, $"m_cursorReferenceIndex {index} lies outside the {count} sequences");
        }
    }
}
