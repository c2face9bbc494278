namespace Game.Data;

/// <summary>
/// Asks the store's conditions about the player. Cards do so every second, so each text is parsed once. One that can't be evaluated is
/// false, and is logged once.
/// </summary>
public static class StoreConditions
{
    private static readonly Dictionary<string, Expression> s_parsed = [];
    private static readonly HashSet<string> s_faulty = [];

    public static bool Holds(string condition)
    {
        if (!s_parsed.TryGetValue(condition, out Expression? expression))
            s_parsed[condition] = expression = new Expression(condition);

        try
        {
            return expression.EvaluateToBool(ClientExpressionContext.Instance);
        }
        catch (Exception fault)
        {
            if (s_faulty.Add(condition))
                KzLog.Error($"The condition \"{condition}\" can't be evaluated: {fault.Message}");
            return false;
        }
    }

    /// <summary>An empty condition is none.</summary>
    public static bool HoldsOrIsEmpty(string condition) => condition.Length == 0 || Holds(condition);
}
