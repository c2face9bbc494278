namespace Builder;

/// <summary>Every window has a template. A plain one is made for it until somebody writes it, and is nothing to show to a player.</summary>
public sealed class PlainWindowCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        HashSet<string> plain = [.. build.Files(PlainWindowStep.FOLDER).Select(file => file.Name)];
        foreach (Type window in UICore.WindowTypes.Where(type => plain.Contains(type.Name) && type.Assembly == typeof(Window).Assembly))
        {
            build.Report.Error(CodeIndex.PlaceOf(window),
                $"{window.Name} has no template: write {window.Name}.xml in Content/ui/windows. The builder's verb \"window\" begins one");
        }
    }
}
