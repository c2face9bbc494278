namespace Game.UI;

/// <summary>Owns the lobby's slots and passes their clicks on. A slot stands where the template has put it; nothing scrolls.</summary>
public sealed class LobbyPanel : Form
{
    private readonly List<LobbySlot> m_slots = [];

    public Action<LobbySlotType>? OnSlotClick { get; set; }

    /// <summary>Slots add themselves. They are kept by their order, and equal ones as they came.</summary>
    public void AddSlot(LobbySlot slot)
    {
        if (m_slots.Contains(slot))
            return;

        m_slots.Insert(m_slots.FindLastIndex(known => known.Order <= slot.Order) + 1, slot);
        GetEventListener(slot).onClick = _ => EmulateClick(slot);
    }

    /// <param name="index">Its place in the order; -1 without such a slot.</param>
    public LobbySlot? GetSlot(LobbySlotType type, out int index)
    {
        index = m_slots.FindIndex(slot => slot.Type == type);
        return m_slots.ElementAtOrDefault(index);
    }

    /// <summary>Does what a click on the slot does.</summary>
    public void EmulateClick(LobbySlot slot)
    {
        if (!m_slots.Contains(slot))
        {
            KzLog.Error($"Can't get index of slot {slot.name}");
            return;
        }

        OnSlotClick?.Invoke(slot.Type);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Lobby_ModeSelect);
    }

    /// <summary>For scripts of the tutorial that scroll to a slot: all slots are in view.</summary>
    public void EmulateScroll(int index)
    {
    }

    /// <inheritdoc cref="EmulateScroll"/>
    public void SetCurrentSlot(int index, bool tween)
    {
    }
}
