namespace Builder;

/// <summary>Makes the scene of each star map: the recipe beside an episode's plan, with the plan's missions set along its way.</summary>
public sealed class MapStep : IBuildStep
{
    private const float USUAL_LENGTH = 4;

    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        Dictionary<string, SourceFile> hulls = build.Files(HullStep.SHIPS, ".mesh").ToDictionary(hull => hull.Name);
        foreach (SourceFile file in build.Take("missions", MapRecipe.EXTENSION))
        {
            if (MapRecipe.Read(file, build.Report) is not { } recipe)
                continue;
            if (build.Find(Path.ChangeExtension(file.Path, ".plan")) is not { } source)
            {
                build.Report.Error(file.At(), $"there is no plan {file.Name}.plan beside this map");
                continue;
            }

            // The plan's own faults are told by the step that makes its missions.
            var plan = new EpisodePlan(TableParser.Parse(source, new ContentReport()), new ContentReport());
            EpisodeData? episode = EpisodeData.Get(plan.Id);
            var writer = new MapWriter(recipe, plan, new MapLayout(recipe, plan, build.Report), FindShip);
            string scene = writer.Write(EpisodeStorage.Instance.GetNext(episode) != null, EpisodeStorage.Instance.GetPrev(episode) != null);
            build.EmitCompleted($"scenes/campaign/{plan.Map}.xml", scene, file);
        }

        (string, float) FindShip(int mobId)
        {
            string name = MobData.Get(mobId)?.Prefab ?? "";
            return (name, hulls.TryGetValue(name, out SourceFile? hull) ? MeshFile.Read(hull.Bytes).bounds.size.z : USUAL_LENGTH);
        }
    }
}
