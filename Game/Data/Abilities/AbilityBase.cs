namespace Game.Data;

/// <summary>An ability as one unit has it: its record, the module that carries it and the modifiers it was given.</summary>
public abstract class AbilityBase(int id, ModuleBase? module, int index, AbilityModifiers? modifiers)
{
    private const float RANK_PER_ITEM = 0.25f;

    public int Id { get; } = id;
    public ModuleBase? Module { get; } = module;

    /// <summary>The place among the unit's abilities of this kind.</summary>
    public int Index { get; } = index;

    public AbilityModifiers? Modifiers { get; set; } = modifiers;
    public abstract AbilityType Type { get; }
    public abstract IAbilityData? IData { get; }
    public bool IsValid => IData != null;
    public int Level => Module?.Level ?? 1;
    public int Rank => Module?.Rank ?? 1;
    public float RankProgress => (Module?.GetEquipedItemsCount() ?? 0) * RANK_PER_ITEM;

    /// <summary>The actions of a sequence, followed by those that modifiers append to it.</summary>
    public IReadOnlyList<AbilityAction>? GetAbilityActions(int sequenceIndex)
    {
        IReadOnlyList<AbilityAction>? actions = IData?.ActionSequences[sequenceIndex].Actions;
        if (actions == null || Modifiers == null)
            return actions;

        List<AbilityAction>? extended = null;
        foreach (AbilityModifier modifier in Modifiers.Modifiers)
        {
            if (modifier.Data is { Type: AbilityModifierType.AbilityAction } data && data.SequenceIndex == sequenceIndex)
                (extended ??= [.. actions]).Add(data.AbilityAction);
        }

        return extended ?? actions;
    }

    /// <summary>The same for one of this ability's sequences or a clone of it; null for a foreign sequence.</summary>
    public IReadOnlyList<AbilityAction>? GetAbilityActions(AbilityActionSequence sequence)
    {
        IReadOnlyList<AbilityActionSequence> sequences = IData?.ActionSequences ?? [];
        for (int i = 0; i < sequences.Count; i++)
        {
            if (sequences[i] == sequence || sequences[i] == sequence.Original)
                return GetAbilityActions(i);
        }

        return null;
    }
}
