namespace Builder;

/// <summary>Writes the built-in list that leads from a ship's ticket and blueprint to the name of its picture.</summary>
public sealed class HeroNamesStep : IBuildStep
{
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        IEnumerable<(int ItemId, string Picture)> items = HeroStorage.Instance.Items.Select(hero => (hero.BlueprintId, hero.Icon))
            .Concat(HeroTicketStorage.Instance.Items.Select(ticket => (ticket.Id, ticket.Icon)));
        build.Emit($"builtin/{OriginalHeroNames.RESOURCE}.txt",
            string.Concat(items.Where(item => item.ItemId >= 0).Select(item => $"{item.ItemId};{item.Picture}\n")));
    }
}
