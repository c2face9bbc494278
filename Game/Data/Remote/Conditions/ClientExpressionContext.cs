namespace Game.Data;

/// <summary>
/// Answers conditions about the player. A pass over many offers reads each variable once, since the values are kept until
/// <see cref="ClearCache"/>.
/// </summary>
public sealed partial class ClientExpressionContext : ExpressionContextBase
{
    private readonly Dictionary<string, RpnOperand> m_cachedVars = [], m_cachedThisVars = [];
    private IAPStoreOfferSlotState? m_currentOffer;

    static ClientExpressionContext() => App.reset += () =>
    {
        Instance.SetCurrentOffer(null);
        Instance.ClearCache();
    };

    public static ClientExpressionContext Instance { get; } = new();

    private static PlayerData Me => PlayerData.Current;

    private static IAPStoreState Store => IAPStoreState.Instance;

    public static bool EvaluateToBool(string text) => new Expression(text).EvaluateToBool(Instance);

    public static float EvaluateToFloat(string text) => (float)new Expression(text).Evaluate(Instance);

    /// <summary>The offer whose own values the names beginning with "t_" read.</summary>
    public void SetCurrentOffer(IAPStoreOfferSlotState? offer)
    {
        if (offer == m_currentOffer)
            return;

        m_cachedThisVars.Clear();
        m_currentOffer = offer;
    }

    public void ClearCache()
    {
        m_cachedVars.Clear();
        m_cachedThisVars.Clear();
    }

    public override RpnOperand GetVar(string id)
    {
        if (s_cacheSkipFields.Contains(id))
            return base.GetVar(id);

        Dictionary<string, RpnOperand> cache = id.StartsWith(s_thisPrefix, StringComparison.Ordinal) ? m_cachedThisVars : m_cachedVars;
        if (!cache.TryGetValue(id, out RpnOperand? value))
            cache[id] = value = base.GetVar(id);
        return value;
    }
}
