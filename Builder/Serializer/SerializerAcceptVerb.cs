namespace Builder;

/// <summary>Notes saved numbers, so that a later change of one is caught before it costs a player's data.</summary>
public sealed class SerializerAcceptVerb : IVerb
{
    public string Name => "serializer accept";
    public string Help => "[--changed]  notes new saved members in Tests/SavedNumbers; with --changed also changed and removed ones";

    /// <returns>0 only when there was nothing to note: what it writes belongs into the commit.</returns>
    public int Run(string[] arguments)
    {
        var numbers = new SavedNumbers(App.projectPath!);
        if (Describe(numbers) is not { } fault)
            return 0;
        if (numbers.Broken.Any() && arguments is not ["--changed"])
            return Verb.Fail(fault);

        numbers.Accept();
        return Verb.Fail("Noted what is new in Tests/SavedNumbers: commit that with your change.");
    }

    /// <summary>The fault and its way out, then the lines it is about; null if all is as noted.</summary>
    public static string? Describe(SavedNumbers numbers)
    {
        string[] broken = [.. numbers.Broken], added = [.. numbers.New];
        if (broken.Length == 0)
            return added.Length == 0 ? null
                : string.Join('\n', added.Prepend("New saved members: run `dotnet run --project Builder -- serializer accept`."));

        return $"""
            Saves would lose or misread what these lines name. Give it its number, name and type again.
            Only where the change is wanted, and no save can hold the old form, run
            `dotnet run --project Builder -- serializer accept --changed`.
            {string.Join('\n', [
                .. broken.Select(line => $"was: {line}"),
                .. added.Where(line => broken.Any(old => IsLike(old, line))).Select(line => $"now: {line}")])}
            """;

        // Of class, number, name and type, one has changed.
        static bool IsLike(string old, string line) => old.Split(' ').Intersect(line.Split(' ')).Count() >= 3;
    }
}
