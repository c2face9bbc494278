namespace Builder;

/// <summary>Strikes the leagues' badges in metal, from flat drawings.</summary>
public sealed class MedalStep : IBuildStep
{
    public void Run(ContentBuild build) => build.ForEach("medals", build.Take("ui/medals", ".svg"), drawing => build.Emit(
        $"{Atlas.FOLDER}emblems/{drawing.Name}.png",
        build.Cache(["Builder/Portraits"]).Get(drawing.Text, () => Medal.Strike(drawing.Text).ToPng()),
        drawing));
}
