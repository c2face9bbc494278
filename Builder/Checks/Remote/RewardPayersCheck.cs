using System.Reflection;
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Whatever the served tables promise as a reward, some code hands out: each member on the way from the configuration to the goods is read
/// by a rule, by the server, or by a window that pays. One that only windows show is a promise that nobody keeps.
/// </summary>
public sealed partial class RewardPayersCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        HashSet<string> read = ReadByPayers();
        if (read.Count == 0)
            return;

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

    /// <summary>All words of the files that may hand something out; empty where the builder runs outside the repository.</summary>
    private static HashSet<string> ReadByPayers() => App.projectPath is not { } project ? [] :
    [
        .. from folder in new[] { "Game", "Server" }
           from file in Directory.GetFiles(Path.Combine(project, folder), "*.cs", SearchOption.AllDirectories)
           let shown = Path.GetRelativePath(project, file).Replace('\\', '/')
           where !shown.StartsWith("Game/Data/", StringComparison.Ordinal)
           let text = File.ReadAllText(file)
           where !shown.StartsWith("Game/UI/", StringComparison.Ordinal) || Payment.IsMatch(text)
           from Match word in Word.Matches(text)
           select word.Value,
    ];

    [GeneratedRegex(@"Inventory\.Add|PaidRewards\.|ClaimReward|\.Commit")] private static partial Regex Payment { get; }
    [GeneratedRegex(@"(?<=\.|\{ ?|, )[A-Z]\w+")] private static partial Regex Word { get; }
}
