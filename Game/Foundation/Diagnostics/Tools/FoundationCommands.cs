/*
 * Gives developers text commands that run the formula evaluators, the memory and performance
 * tools, the thermal check and the free camera. A command is a static method that takes its words
 * as an array and hands back text, or a routine where it has to wait. Input it can't use ends in
 * an exception whose message says what was expected. Some commands leave state behind: a recording
 * runs on until it is stopped, and a simulated thermal status and the camera component stay.
 */
namespace Game.Foundation;

/// <summary>The commands of this layer, for <c>--run</c> and for scripts.</summary>
internal static class FoundationCommands
{
    private const float THROW_SECONDS = 5;

    [DevCommand("tasks")]
    public static string Tasks(string[] arguments) => TaskManager.Describe();

    /// <summary><c>calc 1E+2+1</c></summary>
    [DevCommand("calc")]
    public static string Calc(string[] arguments)
    {
        // The words are joined again, so a formula typed with spaces, such as 1 + 2, arrives
        // whole.
        string formula = string.Join(' ', arguments);
        return StringCalculator.IsValid(formula)
            ? new RpnOperand(StringCalculator.Evaluate(formula)).StrValue
            : throw new ArgumentException($"\"{formula}\" is no formula: {StringCalculator.LastErrorType}");
    }

    /// <summary><c>rpn "level >= 10" level=12</c></summary>
    [DevCommand("rpn")]
    public static string Rpn(string[] arguments)
    {
        // At least the expression is required. All is true for an empty list, so an expression
        // without variables passes.
        if (arguments is not [string expression, .. var variables] || !variables.All(variable => variable.Contains('=')))
            throw new ArgumentException("rpn takes an expression in quotes, then name=value for each of its variables");

        // Splitting into at most two pieces leaves later equals signs in the value: a=b=c sets a
        // to "b=c". A name given twice makes ToDictionary throw before the context is set.
        Evaluator.SetContext(
            new Variables(variables.Select(variable => variable.Split('=', 2)).ToDictionary(pair => pair[0], pair => pair[1])));
        try
        {
            return Evaluator.RpnEval(Parser.ParseExpression(new MathParser(), expression)).StrValue;
        }
        finally
        {
            // The evaluator's context is static, so it is cleared even when parsing or evaluation
            // throws; otherwise these variables would still be there for the next evaluation.
            Evaluator.ClearContext();
        }
    }

    /// <summary>Raises an error that no command catches, and stays long enough for the game to end by it.</summary>
    [DevCommand("throw")]
    public static IEnumerator Throw(string[] arguments)
    {
        // Thrown from a posted callback, so the exception doesn't pass through this routine.
        App.Post(() => throw new InvalidOperationException("Thrown on request"));
        yield return Wait.RealSeconds(THROW_SECONDS);
    }

    /// <summary>Prints a snapshot, and puts it into the table on the screen.</summary>
    [DevCommand("memory")]
    public static string Memory(string[] arguments)
    {
        RuntimeMemory.Enabled = RuntimeMemory.Init().ShowsTable = true;
        RuntimeMemory.SaveSnapshot(arguments.FirstOrDefault() ?? "command");
        return string.Join('\n', RuntimeMemory.Init().SnapshotsByGroup[""][^1].Types.Select(kind => $"{kind.Name,-12}{kind}"));
    }

    [DevCommand("perf start")]
    public static string? StartRecording(string[] arguments)
    {
        PerformanceLogger.Instance.StartRecording();
        // StartRecording is not asked for a result; the flag read afterwards decides between the
        // path and an error.
        return PerformanceLogger.Instance.IsRecording
            ? PerformanceLogger.Instance.FilePath
            : throw new IOException("The performance log can't be written");
    }

    [DevCommand("perf stop")]
    public static string? StopRecording(string[] arguments)
    {
        PerformanceLogger.Instance.StopRecording();
        return PerformanceLogger.Instance.FilePath;
    }

    /// <summary><c>thermal Critical</c> stands in for a hot device.</summary>
    [DevCommand("thermal")]
    public static string Thermal(string[] arguments)
    {
        if (!AndroidThermalStatus.None.TryParse(arguments.FirstOrDefault(), out AndroidThermalStatus status))
            throw new ArgumentException($"thermal takes one of {string.Join(", ", Enum.GetNames<AndroidThermalStatus>())}");

        // Set before the start, so that the new check sees it from its first pass. It stays set:
        // "thermal None" simulates a cool device and doesn't return to the device's own reading,
        // which needs null.
        CheckAndroidThermalStatusTask.SimulatedStatus = status;
        CheckAndroidThermalStatusTask.Start();
        // The comparison is strict: Severe still counts as not overheated, Critical is the first
        // that does.
        return CheckAndroidThermalStatusTask.IsDeviceOverheated() ? "overheated" : "not overheated";
    }

    /// <summary>
    /// GetOrAdd keeps a repeated command from adding a second controller to the same camera.
    /// </summary>
    [DevCommand("camera")]
    public static string FreeCamera(string[] arguments)
    {
        (Camera.main ?? throw new InvalidOperationException("There is no main camera")).obj.GetOrAdd<FreeMoveCamera>();
        return "Right button with W A S D Q E flies, Alt with the left button orbits, the wheel zooms.";
    }

    private sealed class Variables(Dictionary<string, string> values) : IContext
    {
        /// <summary>
        /// An unknown name gives null. Numeric text becomes a number first: as texts, "12" would
        /// sort before "9".
        /// </summary>
        public RpnOperand? GetVar(string id) => values.TryGetValue(id, out string? text) ? Read(new RpnOperand(text)) : null;

        public RpnOperand CallFunc(string id, RpnOperand[] args) => throw new RpnException($"There is no function {id}");

        // Two numbers that are still texts would be compared letter by letter.
        private static RpnOperand Read(RpnOperand text) => text.IsNumeric ? new RpnOperand(text.NumValue) : text;
    }
}
