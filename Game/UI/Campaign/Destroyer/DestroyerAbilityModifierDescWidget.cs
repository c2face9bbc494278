namespace Game.UI;

/// <summary>What a modifier does for an ability, in numbers of this moment.</summary>
public sealed class DestroyerAbilityModifierDescWidget : Form
{
    [Serialize] private UILabel m_name = null!, m_desc = null!;

    public void UpdateContent(Unit destroyer, AbilityBase ability, AbilityModifier modifier)
    {
        object[] numbers = Evaluate(destroyer, ability, modifier);
        m_name.text = Figures.Fill(modifier.Data.NameForUI, numbers);
        m_desc.text = Figures.Fill(modifier.Data.Desc, numbers);
    }

    /// <summary>Worked out as if the ability had the modifier. Its list is as it was afterwards, whatever happens.</summary>
    internal static object[] Evaluate(Unit destroyer, AbilityBase ability, AbilityModifier modifier)
    {
        List<AbilityModifier>? list = ability.Modifiers?.Modifiers;
        list?.Add(modifier);
        try
        {
            float main = modifier.Data.Type switch
            {
                AbilityModifierType.AbilityAction => Number(modifier.Data.AbilityAction.Expression),
                AbilityModifierType.Parameter => Number(modifier.Expression),
                _ => modifier.Value,
            };
            return [.. modifier.Data.DescExpressions.Select(Number).Prepend(main).Select(Write)];
        }
        finally
        {
            list?.RemoveAt(list.Count - 1);
        }

        float Number(string expression) => AbilityProcessor.GetResult(expression, destroyer, ability);
    }

    private static object Write(float number) => Figures.Decimal(MathF.Round(number, number < 10 ? 1 : 0));
}
