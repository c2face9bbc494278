namespace Builder;

/// <summary>What the verbs of the serializer share.</summary>
internal static class SerializerVerbs
{
    /// <summary>A type of the game by its plain or full name, or any type by its assembly-qualified name.</summary>
    public static Type FindType(string name)
    {
        Type[] found = [.. typeof(GameStart).Assembly.GetTypes().Where(type => type.Name == name || type.FullName == name)];
        return found switch
        {
            [var only] => only,
            [] => Type.GetType(name) ?? throw new ArgumentException($"The game has no type \"{name}\"."),
            _ => throw new ArgumentException($"\"{name}\" may be {string.Join(" or ", found.Select(type => type.FullName))}."),
        };
    }

    public static int Usage(IVerb verb)
    {
        Console.Error.WriteLine($"{verb.Name} {verb.Help}");
        return 2;
    }

    /// <summary>Turns a failure into one line, with the place if it is that of a read, and exit code 1.</summary>
    public static int Guarded(Func<int> run)
    {
        try
        {
            return run();
        }
        catch (Exception error)
        {
            string place = error.Data[Rududa.BYTE_POSITION] is { } position ? $"{error.Data[Rududa.MEMBER_PATH]}, byte {position}: " : "";
            Console.Error.WriteLine($"error: {place}{error.Message}");
            return 1;
        }
    }
}
