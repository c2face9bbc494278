using System.Reflection;

namespace Tests;

/// <summary>
/// The bytes of each saved or transmitted record, so that a changed member number or type is caught before it costs a player's data.
/// After adding a member, put the line that the failure prints into RecordImages.txt.
/// </summary>
public sealed class RecordImageTests : PlayerTest
{
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<string, string> s_images = ReadImages();

    private static IEnumerable<string> StoredTypes => s_images.Keys.Where(name => name != nameof(PlayerData));

    [TestCaseSource(nameof(StoredTypes))]
    public void TheBytesAreTheStoredOnes(string typeName)
    {
        string image = Convert.ToBase64String(
            Rududa.Serialize(Sample(typeof(PlayerData).Assembly.GetType($"Game.Core.{typeName}", throwOnError: true)!)));

        Assert.That(image == s_images[typeName], $"{typeName} {image}");
    }

    /// <summary>The player record keeps gaining sections, so for it an old save has to stay readable instead.</summary>
    [Test]
    public void AnOldSaveStillReads()
    {
        var old = Rududa.Deserialize<PlayerData>(Convert.FromBase64String(s_images[nameof(PlayerData)]))!;

        Assert.That(old is { Name: "Tallow", Level: 3, Experience: 50, VIPLevel: 1, VIPExperience: 20, InventoryCappedTs: 77, NicknameHistory: [_] });
        Assert.That(
            old.HeroCollection is { Heroes: [{ Id: TestData.WINDLASS, Level: 3 }, _], UpgradeSlots: [{ HeroId: TestData.WINDLASS }, ..] });
        Assert.That((old.Inventory.GetCount(TestItems.GOLD), old.PlayerProfileStorage.CurrencyGoldEarnedAmount), Is.EqualTo((9, 9L)));
        Assert.That(old is { Crew.Members: [{ Level: 4 }, ..], DestroyerCollection.Count: 1, MUP_State.ResetCount: 2, Timers.Count: 2 });
    }

    private static Dictionary<string, string> ReadImages()
    {
        using var file = new StreamReader(typeof(RecordImageTests).Assembly.GetManifestResourceStream("RecordImages.txt")!);
        return file.ReadToEnd().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split(' '))
            .ToDictionary(line => line[0], line => line[1]);
    }

    private static IEnumerable<MemberInfo> Members(Type? type) =>
        type == null ? [] : type.GetMembers(DECLARED).Where(member => member.IsDefined(typeof(MemberAttribute)))
            .Concat(Members(type.BaseType));

    /// <summary>Every value follows from the path of names that leads to it, so two members that swap numbers change the bytes.</summary>
    private static object Sample(Type type, string path = "")
    {
        int number = 2 + path.Aggregate(0, (hash, letter) => (hash * 31 + letter) % 97);
        if (type == typeof(string))
            return $"s{number}";
        if (type == typeof(DateTime))
            return DateTime.UnixEpoch.AddDays(number);
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(1)!;
        if (type.IsPrimitive)
            return Convert.ChangeType(number, type);
        if (type.IsAssignableTo(typeof(IDictionary)))
            return SampleMap(type, path);
        if (Fields.ElementOf(type) is { } element)
            return Fields.NewCollection(type, [Sample(element, path)]);
        return SampleRecord(type == typeof(SyncPriceBase) ? typeof(ResourcePrice) : type, path);
    }

    private static IDictionary SampleMap(Type type, string path)
    {
        var map = (IDictionary)Fields.New(type);
        map.Add(Sample(type.GenericTypeArguments[0], path), Sample(type.GenericTypeArguments[1], path));
        return map;
    }

    // A nested record has an image of its own; here its first member is enough to tell it from its neighbours.
    private static object SampleRecord(Type type, string path)
    {
        object record = Fields.New(type);
        foreach (MemberInfo member in Members(type).OrderBy(member => member.Name, StringComparer.Ordinal)
            .Take(path.Length == 0 ? int.MaxValue : 1))
        {
            var field = Fields.Find(type, member.Name)!;
            field.Set(record, Sample(field.type, $"{path}.{member.Name}"));
        }

        return record;
    }
}
