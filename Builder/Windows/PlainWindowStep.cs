namespace Builder;

/// <summary>Gives every window that has no template a generated one, so that it can be opened from its first day.</summary>
public sealed class PlainWindowStep : IBuildStep
{
    public const string FOLDER = "ui/windows/Plain";

    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        HashSet<string> written = [.. build.Files("ui/windows", ".xml").Select(file => file.Name)];
        foreach (Type window in UICore.WindowTypes.Where(window => !written.Contains(window.Name)))
            build.Emit($"{FOLDER}/{window.Name}.xml", PlainTemplate.For(window));
    }
}
