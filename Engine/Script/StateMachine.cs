/*
 * Runs states read from a template: Raise picks the next state, and Settle leaves the old one and
 * enters the new one. While actions run, m_busy is set, so an event only records m_next, and the
 * transition is taken once the running calls have returned. Each frame goes to the actions in
 * unfinished, and when the last of them finishes, "Finished" is raised. Disabling the machine
 * exits the state and makes it wait for "Start" again, but keeps the variables.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// A small script: states with actions, and transitions by event. It waits in its first state until "Start" is raised.
/// An action may switch off or destroy its own machine.
/// </summary>
public sealed class StateMachine : Component, ITagReader
{
    private const string START = "Start", FINISHED = "Finished";
    private const int MOST_TRANSITIONS = 1000;

    [Serialize] private List<State> m_states = [];
    [Serialize] private Dictionary<string, object?> m_variables = [];

    /// <summary>
    /// Actions whose OnEnter was called, finished or not; exactly these get OnExit.
    /// </summary>
    private readonly List<StateAction> m_entered = [];
    private State? m_current, m_next;
    private bool m_busy;

    /// <summary>
    /// Before "Start" this is already the name of the first state, and it is empty when there are
    /// no states.
    /// </summary>
    public string state => (m_current ?? m_states.FirstOrDefault())?.name ?? "";

    /// <summary>The names of the actions that the present state waits for.</summary>
    public IEnumerable<string> waiting => unfinished.Select(static action => action.GetType().Name);

    internal List<StateAction> unfinished { get; } = [];

    /// <summary>
    /// Does nothing where the present state has no transition for the event. From inside an action it takes effect when that returns.
    /// </summary>
    public void Raise(string eventName)
    {
        // The first event that finds a transition wins; later ones are dropped until that
        // transition has been taken.
        if (!live || m_next is not null)
            return;
        m_next = m_current is null ? (eventName == START ? m_states.FirstOrDefault() : null)
            : m_current.transitions.TryGetValue(eventName, out string? target) ? m_states.Find(candidate => candidate.name == target)
            : null;
        Settle();
    }

    public T? Get<T>(string variable) => Read(variable, typeof(T)) is T value ? value : default;

    /// <summary>
    /// Stored as it is; Read converts when somebody asks for another type.
    /// </summary>
    public void Set<T>(string variable, T value) => m_variables[variable] = value;

    void ITagReader.Read(TemplateNode node)
    {
        foreach (TemplateNode variable in node.TakeChildren("variable"))
        {
            m_variables[variable.Take("name") ?? ""] = variable.Take("value");
            variable.RefuseRest();
        }

        List<TemplateNode> states = node.TakeChildren("state");
        // The names are gathered before any state is read, so that a transition can lead to a
        // state further down.
        List<string> names = states.ConvertAll(state => state.tag["name"] ?? "");
        m_states.AddRange(states.Select(state => ReadState(state, names)));
    }

    internal void Finish(StateAction action)
    {
        // Remove fails for an action that has finished before or whose state was left, so neither
        // can raise the event again. A state without actions doesn't raise it at all.
        if (unfinished.Remove(action) && unfinished.Count == 0)
            Raise(FINISHED);
    }

    protected override void OnFrame() => RunActions(static action => action.OnFrame());

    protected override void OnLateFrame() => RunActions(static action => action.OnLateFrame());

    protected override void OnDisable()
    {
        m_current = null;
        m_next = null;
        Leave();
    }

    private static State ReadState(TemplateNode node, List<string> names)
    {
        var state = new State { name = node.Take("name") ?? "" };
        foreach (TemplateNode transition in node.TakeChildren("on"))
        {
            // Without an event the transition belongs to "Finished". Of two for the same event,
            // the later one holds.
            string target = state.transitions[transition.Take("event") ?? FINISHED] = transition.Take("to") ?? "";
            if (!names.Contains(target))
                transition.Error($"there is no state \"{target}\"{ContentReport.Suggest(target, names)}");
            transition.RefuseRest();
        }

        // The "on" children are taken by now, so the rest are actions. Unknown ones come back as
        // null and are left out.
        state.actions.AddRange(node.TakeChildren().Select(ReadAction).OfType<StateAction>());
        node.RefuseRest();
        return state;
    }

    private static StateAction? ReadAction(TemplateNode node)
    {
        if (TypeCatalog.Find(node.tag.name, typeof(StateAction)) is not { } type)
        {
            IEnumerable<string> known = TypeCatalog.Concrete(typeof(StateAction)).Select(action => action.Name);
            node.Error($"there is no action \"{node.tag.name}\"{ContentReport.Suggest(node.tag.name, known)}");
            return null;
        }

        var action = (StateAction)Fields.New(type);
        // "$speed" is recorded as the variable "speed" and taken from the node, so that Fill
        // doesn't read it as a plain value.
        foreach (TagAttribute attribute in node.untaken.FindAll(attribute => attribute.value.StartsWith('$')
            && Fields.Find(type, attribute.name) is not null))
            action.followed[attribute.name] = node.Take(attribute.name)![1..];
        node.Fill(action);
        // Followed parameters get their values only when the action runs, so a check here would
        // judge them too early.
        if (action.followed.Count == 0 && action.Check() is { } fault)
            node.Error($"{type.Name}: {fault}");
        return action;
    }

    /// <summary>
    /// Template variables are text, so asking for a float parses "2.5" here. A missing variable
    /// gives null.
    /// </summary>
    private object? Read(string variable, Type type) => m_variables.GetValueOrDefault(variable) switch
    {
        null => null,
        var value when type.IsInstanceOfType(value) => value,
        var value => new ValueParser().Parse(Convert.ToString(value, CultureInfo.InvariantCulture)!, type),
    };

    /// <summary>Takes the transitions that are due, unless an action is running.</summary>
    private void Settle()
    {
        for (int taken = 0; !m_busy && m_next is { } next; taken++)
        {
            // m_next stays set during Leave, so events raised by an OnExit are dropped. An OnExit
            // may also switch the machine off, which is why live is asked afterwards.
            Leave();
            m_current = live ? next : null;
            m_next = null;
            // After 1000 transitions in one go, the next state becomes current but is not entered,
            // so nothing in it can raise an event and the loop ends.
            if (taken == MOST_TRANSITIONS)
                Log.Write(LogKind.Error, $"The states of \"{name}\" follow each other without end, at \"{state}\".");
            else if (m_current is not null)
                Enter(next);
        }
    }

    private void Enter(State entering)
    {
        // All actions are added before the first runs. If the first of two finishes at once, one
        // is left, and "Finished" isn't raised too early.
        unfinished.AddRange(entering.actions);
        m_busy = true;
        // Stops as soon as an action causes a transition or switches the machine off; the
        // remaining actions are neither entered nor exited.
        foreach (StateAction action in entering.actions.TakeWhile(_ => m_current is not null && m_next is null))
        {
            action.machine = this;
            m_entered.Add(action);
            Run(action, static entered => entered.OnEnter());
        }

        m_busy = false;
    }

    private void Leave()
    {
        bool wasBusy = m_busy;
        m_busy = true;
        // Both lists are emptied before any OnExit runs. A Finish from there has no effect, and a
        // nested Leave, when an action disables the machine, exits nothing twice.
        unfinished.Clear();
        using var leaving = new Borrowed<StateAction>(m_entered);
        m_entered.Clear();
        foreach (StateAction action in leaving.list)
            Run(action, static left => left.OnExit());
        // Leave may be called from inside a running action, which must still count as busy
        // afterwards.
        m_busy = wasBusy;
    }

    private void RunActions(Action<StateAction> call)
    {
        m_busy = true;
        using (var actions = new Borrowed<StateAction>(unfinished))
        {
            foreach (StateAction action in actions.list)
            {
                // An earlier action in this round may have finished this one, caused a transition
                // or disabled the machine.
                if (m_next is null && unfinished.Contains(action))
                    Run(action, call);
            }
        }

        m_busy = false;
        Settle();
    }

    private void Run(StateAction action, Action<StateAction> call)
    {
        try
        {
            // Refreshed before every call, so an action sees the present values of its variables.
            // An exception is logged and the other actions go on; the one that threw stays
            // unfinished unless it had called Finish.
            foreach ((string parameter, string variable) in action.followed)
            {
                Field field = Fields.Find(action.GetType(), parameter)!;
                field.Set(action, Read(variable, field.type));
            }

            call(action);
        }
        catch (Exception error)
        {
            Log.Write(error);
        }
    }

    [Serialize]
    private sealed class State
    {
        public string name = "";
        public List<StateAction> actions = [];
        public Dictionary<string, string> transitions = [];
    }
}
