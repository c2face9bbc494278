namespace Game.UI;

/// <summary>Marks the enemy place that an ability which fires by itself aims at.</summary>
public sealed class ActivePassiveTargetWidget : Component
{
    /// <summary>By place.</summary>
    [Serialize] private List<Sprite> m_activePassiveTargetIcons = [];

    /// <summary>Stands there when no place is aimed at.</summary>
    [Serialize] private SceneObject? m_noTarget;

    public void UpdateContent(bool isActivePassive, AbilityModifiers? modifiers)
    {
        BattlePos? target = (isActivePassive ? modifiers?.GetModifier(AbilityModifierType.SequenceTarget)
            : null)?.Data.SequenceTarget switch
        {
            null => null,
            ActionTarget.Left => BattlePos.Left,
            ActionTarget.Right => BattlePos.Right,
            ActionTarget.Back => BattlePos.Back,
            _ => BattlePos.Front,
        };
        for (int place = 0; place < m_activePassiveTargetIcons.Count; place++)
            m_activePassiveTargetIcons[place].obj.SetActive((BattlePos)place == target);
        m_noTarget?.SetActive(target is null);
    }
}
