namespace Game.Core;

/// <summary>A section of the configuration as JSON, or why the administration service could not give it.</summary>
public sealed class GeneralDataRequestResult
{
    [Member(1)] public string? error;
    [Member(2)] public string? json;
}
