namespace Engine;

/// <summary>The states of a controller and the ways between them; a controller and its copies share one.</summary>
internal sealed class StateGraph
{
    public List<State> states { get; init; } = [];
    public List<Parameter> parameters { get; init; } = [];

    /// <summary>Ways that lead out of every state.</summary>
    public List<Way> fromAny { get; init; } = [];

    public List<Type> behaviours { get; init; } = [];

    /// <summary>The default state; without one nothing plays until it is asked for.</summary>
    public string? start { get; set; }

    /// <summary>Whether a pose that the next state doesn't animate goes back to rest.</summary>
    public bool restores { get; init; }

    public State? Find(string? name)
    {
        foreach (State state in states)
        {
            if (state.name == name)
                return state;
        }
        return null;
    }

    public int IndexOfParameter(string name)
    {
        for (int i = 0; i < parameters.Count; i++)
        {
            if (parameters[i].name == name)
                return i;
        }
        return -1;
    }

    public StateGraph Copy() =>
        new() { states = [.. states], parameters = parameters, fromAny = fromAny, behaviours = behaviours, start = start,
            restores = restores };

    /// <param name="speedParameter">The index of a parameter that multiplies the speed, or -1.</param>
    public sealed record State(string name, string clip, bool loop, Way[] ways, float speed = 1, int speedParameter = -1);

    /// <param name="at">The share of the state's time that must have passed.</param>
    /// <param name="fade">Seconds.</param>
    public sealed record Way(string to, Condition[] conditions, float at, float fade);

    /// <summary>Whole numbers and flags are kept as floats too.</summary>
    public sealed record Parameter(string name, bool isTrigger, float start);

    public readonly record struct Condition(int parameter, string relation, float value)
    {
        public static IReadOnlyList<string> relations { get; } = ["=", "!=", "<", ">", "<=", ">="];

        public bool Holds(float actual) => relation switch
        {
            "=" => actual == value,
            "!=" => actual != value,
            "<" => actual < value,
            ">" => actual > value,
            "<=" => actual <= value,
            _ => actual >= value,
        };
    }
}
