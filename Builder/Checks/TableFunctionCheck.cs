/*
 * Compares neighbouring points of tables through Rises, which is told by a selector which axis to
 * read. Run tests the arguments of all written tables first, then gives the three tables of
 * experience to CheckExperience. Their arguments are not tested again there.
 */
namespace Builder;

/// <summary>
/// Every table function rises strictly in its argument. Those of experience rise in value too, and reach beyond the last level.
/// </summary>
public sealed class TableFunctionCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (LinearTableFunction table in build.Tables.Written<LinearTableFunction>()
            .Where(table => !Rises(table, point => point.Param)))
            build.Error(table, "the arguments of this table must rise strictly");

        PlayerParams player = GameParamsStorage.Player;
        // Here the level is the argument; in the two tables below it is the value, hence the
        // selector.
        CheckExperience(build, player.PlayerLevelToExp, point => point.Param, player.MaxLevel);
        CheckExperience(build, player.ExpToVIPLevel, point => point.Value, player.MaxVIPLevel);
        CheckExperience(build, HeroStorage.Const.ExpToLevel, point => point.Value, HeroStorage.Const.MaxLevel);
    }

    /// <summary>
    /// Equal neighbours fail, as in 1, 2, 2. A table with one point or none has no pairs and
    /// passes.
    /// </summary>
    private static bool Rises(LinearTableFunction table, Func<ParameterValuePair, float> axis) =>
        table.list.Zip(table.list.Skip(1)).All(pair => axis(pair.First) < axis(pair.Second));

    private static void CheckExperience(ContentBuild build, LinearTableFunction table, Func<ParameterValuePair, float> level, int maxLevel)
    {
        if (!Rises(table, point => point.Value))
            build.Error(table, "the values of a table of experience must rise strictly");
        // Max throws on an empty list, so the count is tested first. With a last level of 50, a
        // table that ends at 50 fails and one that ends at 51 passes.
        if (table.Count > 0 && table.list.Max(level) <= maxLevel)
            build.Error(table, $"this table must reach level {maxLevel + 1}, one beyond the last");
    }
}
