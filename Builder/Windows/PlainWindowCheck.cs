namespace Builder;

/// <summary>Lists the windows that have no template of their own yet.</summary>
public sealed class PlainWindowCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        string[] plain = [.. build.Files(PlainWindowStep.FOLDER).Select(file => file.Name)];
        if (plain.Length > 0)
            build.Report.Warning(new Place("Content/ui/windows"), $"{plain.Length} windows are still plain: {string.Join(", ", plain)}");
    }
}
