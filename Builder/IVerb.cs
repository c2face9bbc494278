namespace Builder;

/// <summary>One thing that <c>dotnet run --project Builder -- NAME …</c> can do. Every class with this interface is offered.</summary>
public interface IVerb
{
    /// <summary>One or more words: "check", "serializer dump".</summary>
    string Name { get; }

    /// <summary>The arguments and what the verb does, on one line.</summary>
    string Help { get; }

    /// <returns>The exit code.</returns>
    int Run(string[] arguments);
}
