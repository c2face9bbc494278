namespace Server;

/// <summary>How one server is to run.</summary>
/// <param name="Version">What the trailer of every call must say.</param>
/// <param name="Content">The sources of the configuration that is published.</param>
public sealed record ServerOptions(string Version, Task<RemoteContent> Content)
{
    /// <summary>Ends when the design tables are loaded.</summary>
    public Task Tables { get; init; } = Task.CompletedTask;

    public int ClockOffset { get; init; }
    public string? TraceFile { get; init; }

    /// <summary>Whoever logs in is a developer, and gets the perks of one.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>Signs analytics events; without it none is taken.</summary>
    public string EventsKey { get; init; } = "";

    /// <summary>Null where nobody administers the server.</summary>
    public (string Name, string Password)? Administrator { get; init; }

    /// <summary>A client of another version has a backup server to try.</summary>
    public bool HasBackup { get; init; }
}
