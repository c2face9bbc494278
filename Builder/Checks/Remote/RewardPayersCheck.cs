using System.Reflection;

namespace Builder;

/// <summary>
/// Whatever the served tables promise as a reward, some code hands out: each member on the way from the configuration to the goods is read
/// by a rule, by the server, or by a window that pays. One that only windows show is a promise that nobody keeps.
/// </summary>
public sealed class RewardPayersCheck : IContentCheck
{
    /// <summary>How the methods of windows begin that pay.</summary>
    private static readonly string[] s_paying = ["Pay", "ClaimReward", "Commit"];

    // It reads all the game's code.
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        HashSet<string> read = ReadByPayers();
        HashSet<string> told = [];
        foreach ((object record, object owner) in ServedRecords.Walk(build, GeneralData.Current))
        {
            foreach (PropertyInfo member in ServedRecords.PropertiesOf(record.GetType())
                .Where(member => member.IsDefined(typeof(MemberAttribute))))
            {
                if (!read.Contains(member.Name) && Promises(member.GetValue(record)) && told.Add($"{record.GetType()}.{member.Name}"))
                    build.Error(owner, $"{record.GetType().Name}.{member.Name} promises goods, and no code pays them");
            }
        }
    }

    private static bool Promises(object? value) => value switch
    {
        IItemPack pack => pack.Id > 0 && pack.Count > 0,
        string or null => false,
        IEnumerable list => list.Cast<object?>().Any(Promises),
        { } record when record.GetType().Namespace?.StartsWith(nameof(Game), StringComparison.Ordinal) == true
            && record.GetType().IsClass =>
            ServedRecords.PropertiesOf(record.GetType())
                .Any(member => member.IsDefined(typeof(MemberAttribute)) && Promises(member.GetValue(record))),
        _ => false,
    };

    /// <summary>The properties that are read in files that may hand something out.</summary>
    private static HashSet<string> ReadByPayers()
    {
        CodeUse[] uses = [.. CodeIndex.Of(nameof(Game)).Uses.Concat(CodeIndex.Of(nameof(Server)).Uses)];
        HashSet<string> payers = [.. uses.Where(Pays).Select(use => use.Place.file)];
        return
        [
            .. from use in uses
               let file = use.Place.file
               where use.Name.StartsWith("get_", StringComparison.Ordinal) && !file.StartsWith("Game/Data/", StringComparison.Ordinal)
                   && (payers.Contains(file) || !file.StartsWith("Game/UI/", StringComparison.Ordinal))
               select use.Name["get_".Length..],
        ];
    }

    private static bool Pays(CodeUse use) => use.Type == typeof(PaidRewards).FullName
        || use.Type == typeof(Inventory).FullName && use.Name.StartsWith("Add", StringComparison.Ordinal)
        || s_paying.Any(word => use.Name.StartsWith(word, StringComparison.Ordinal));
}
