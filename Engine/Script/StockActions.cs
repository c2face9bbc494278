/*
 * Holds small actions for waiting, setting variables, raising events and comparing. A machine
 * creates them through TypeCatalog by the name of their tag, and each calls Finish when its work
 * is done.
 */
namespace Engine;

/// <summary>The actions that every machine knows.</summary>
internal static class StockActions
{
    private sealed class Wait : StateAction
    {
        [Serialize] private float seconds;
        [Serialize] private bool real;
        private Engine.Wait? m_wait;

        /// <summary>
        /// Made anew on each entry, so coming back to the state starts the wait again.
        /// </summary>
        public override void OnEnter() => m_wait = real ? Engine.Wait.RealSeconds(seconds) : Engine.Wait.Seconds(seconds);

        public override void OnFrame()
        {
            if (!m_wait!.waiting)
                Finish();
        }
    }

    private sealed class SetVariable : StateAction
    {
        [Serialize] private string? variable, value;

        public override void OnEnter()
        {
            machine.Set(variable!, value);
            Finish();
        }

        public override string? Check() => variable is null ? "it needs a variable" : null;
    }

    private sealed class RaiseEvent : StateAction
    {
        [Serialize] private string? @event;

        public override void OnEnter()
        {
            // Raised before Finish, so its transition wins over "Finished"; if the state has none
            // for it, Finish can still lead on.
            Raise(@event);
            Finish();
        }

        public override string? Check() => @event is null ? "it needs an event" : null;
    }

    /// <summary>Raises one of three events; numbers are compared as numbers, anything else as text.</summary>
    private sealed class Compare : StateAction
    {
        [Serialize] private string? a, b, less, equal, greater;

        public override void OnEnter()
        {
            // As numbers 10 is greater than 9, while as text "10" comes before "9". One operand
            // that is no number makes both compare as text.
            int order = double.TryParse(a, out double first) && double.TryParse(b, out double second) ? first.CompareTo(second)
                : string.CompareOrdinal(a, b);
            Raise(order < 0 ? less : order > 0 ? greater : equal);
            Finish();
        }
    }
}
