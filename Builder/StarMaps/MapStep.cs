using System.Globalization;
using System.Text;

namespace Builder;

/// <summary>
/// Makes the scene of each star map: the recipe beside an episode's plan, with the plan's missions set along its way. A recipe without a
/// plan is the map of an encounter.
/// </summary>
public sealed class MapStep : IBuildStep
{
    private const string FOLDER = "missions", COUNTERS = ".counters";
    private const float USUAL_LENGTH = 4;

    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        var hulls = build.Files(HullStep.SHIPS, ".mesh").ToDictionary(hull => hull.Name);
        var counters = new StringBuilder("\n_campaignCounters:\n  | _type | _id | _episode | _counterName |\n");
        foreach (SourceFile file in build.Take(FOLDER, MapRecipe.EXTENSION))
        {
            if (MapRecipe.Read(file, build.Report) is not { } recipe)
                continue;

            EpisodePlan? plan = FindPlan(build, file);
            string scene = plan?.Map ?? file.Name;
            var writer = new MapWriter(recipe, plan, new MapLayout(recipe, plan, build.Report), FindShip);
            build.EmitCompleted($"scenes/{(plan == null ? "encounters" : "campaign")}/{scene}.xml", writer.Write(), file);
            foreach ((string attribute, CounterType type, Func<int, string> getCounter) in MapRecipe.Counted.Where(_ => plan != null))
            {
                foreach (int id in recipe.ReadIds(attribute))
                    counters.Append(CultureInfo.InvariantCulture, $"  | {type} | {id} | {scene} | {getCounter(id)} |\n");
            }
        }

        foreach (SourceFile list in build.Take(FOLDER, COUNTERS))
            build.EmitCompleted("builtin/data/SpaceCountersData.table", list.Text + counters, list);

        (string, float) FindShip(int mobId)
        {
            // Two bosses have templates by names that code asks for; their pictures are named like their hulls.
            var ship = MobData.Get(mobId);
            string name = ship != null && !hulls.ContainsKey(ship.Prefab) ? ship.Icon : ship?.Prefab ?? "";
            return (name, hulls.TryGetValue(name, out SourceFile? hull) ? MeshFile.Read(hull.Bytes).bounds.size.z : USUAL_LENGTH);
        }
    }

    // The plan's own faults are told by the step that makes its missions.
    private static EpisodePlan? FindPlan(ContentBuild build, SourceFile map) =>
        build.Find(Path.ChangeExtension(map.Path, ".plan")) is { } source
            ? new EpisodePlan(TableParser.Parse(source, new ContentReport()), new ContentReport())
            : null;
}
