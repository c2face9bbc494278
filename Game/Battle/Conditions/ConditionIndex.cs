namespace Game.Battle;

/// <summary>The first condition and the count of each type on one ship, so that the many questions of a step scan nothing.</summary>
internal sealed class ConditionIndex
{
    // The numbers of the types are sparse. Slot 0 stays empty and answers for whatever is no kind.
    private static readonly byte[] s_slots = CreateSlots();

    private readonly (ConditionBase? First, int Count)[] m_types = new (ConditionBase?, int)[ConditionBase.Kinds.Count + 1];

    public ConditionBase? First(ConditionType type) => m_types[SlotOf(type)].First;

    public int Count(ConditionType type) => m_types[SlotOf(type)].Count;

    public void Add(ConditionBase condition)
    {
        ref (ConditionBase? First, int Count) slot = ref m_types[SlotOf(condition.Type)];
        slot = (slot.First ?? condition, slot.Count + 1);
    }

    /// <summary>Counts one type anew after a removal.</summary>
    public void Rebuild(ConditionType type, ReadOnlySpan<ConditionIn> entries)
    {
        m_types[SlotOf(type)] = default;
        foreach (ConditionIn entry in entries)
        {
            if (entry.Condition.Type == type)
                Add(entry.Condition);
        }
    }

    public void Clear() => Array.Clear(m_types);

    private static int SlotOf(ConditionType type) => (uint)type < (uint)s_slots.Length ? s_slots[(int)type] : 0;

    private static byte[] CreateSlots()
    {
        IReadOnlyList<ConditionType> kinds = ConditionBase.Kinds;
        byte[] slots = new byte[(int)kinds.Max() + 1];
        for (int i = 0; i < kinds.Count; i++)
            slots[(int)kinds[i]] = checked((byte)(i + 1));

        return slots;
    }
}
