namespace Game.Data;

/// <summary>Named constants for ability formulas, with one value per battle mode.</summary>
public sealed class ExpressionParams : IGameParams
{
    [Serialize] private List<string> m_keys = [];
    [Serialize] private List<ParamsForMode> m_modes = [];

    public enum Mode { Normal = 0, Titan = 10, Challenge = 20, ShipGraveyard = 30, ClanBoss = 40 }

    public static IReadOnlyList<Mode> Modes { get; } = Enum.GetValues<Mode>();

    public string Name => "Expression";
    public IReadOnlyList<string> Keys => m_keys;

    public bool HasKey(string? key) => !string.IsNullOrEmpty(key) && m_keys.Contains(key);

    public bool TryGet(Mode mode, string? key, out float value)
    {
        value = 0;
        int index = string.IsNullOrEmpty(key) ? -1 : m_keys.IndexOf(key);
        if (index < 0)
            return false;

        foreach (ParamsForMode group in m_modes)
        {
            if (group.m_mode != mode)
                continue;

            value = group.m_values[index];
            return true;
        }
        return false;
    }

    /// <summary>Puts 1 in place of each constant, also inside longer words, so that a formula can be tried without a battle.</summary>
    public string ReplaceAll(string expression) =>
        m_keys.Where(key => key.Length > 0).Aggregate(expression, (text, key) => text.Replace(key, "1"));

    /// <summary>The values of one mode, in the order of the keys.</summary>
    public sealed class ParamsForMode
    {
        [Serialize] public Mode m_mode;
        [Serialize] public List<float> m_values = [];
    }
}
