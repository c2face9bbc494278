using System.Reflection;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Whatever the game has, a player meets: a window by something that opens it, a ship in his fleet or before it, a weapon and a condition
/// on such a ship. The lists name what is complete and waits for somebody who asks for it.
/// </summary>
public sealed partial class ReachTests : EngineTest
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>They are whole, and open for any code that fills and shows them.</summary>
    private static readonly string[] s_windowsWithoutDoor =
    [
        // They show goods that somebody hands them. Whoever gives goods in this game shows them on his own page, or as new items.
        "ArenaChestWindow", "ContainerItemsWindow", "InvasionRewardPackWindow", "TrophyWindow",

        // Another page has taken their place:
        // the store, the trials of the event's own currency, the list of modes, the arcade's other display.
        "EventQuestsSetWindow", "GoldStoreWindow", "MiniGameWindow", "PremiumStoreWindow", "QuestTransitionWindow", "TrialsWindow",

        // The target is drawn together with the ability.
        "DestroyerTargetPositionSelectWindow",

        // They speak of what a computer doesn't have, or this game doesn't ask for: an app store, notifications, a consent.
        "ChannelServiceChooseWindow", "LicenseWindow", "NotificationsSettingsWindow", "PrivacyPolicyWindow", "RateAppWindow",

        // Deeds are counted, and no button leads to the page that pays them.
        "AchievementsWindow",

        // It plays stories that bring their own pictures, and there is none. Our story is told in dialogs.
        "ComicsWindow",
    ];

    /// <summary>What lends its window to others, or is for developers.</summary>
    private static readonly string[] s_tools = ["Gallery", "StartMissionCheatWindow", "StarterOfferWindow", "WebStorePromoOfferWindow"];

    /// <summary>
    /// Conditions are tried out on the first three.
    /// The walls are raised by the effects of abilities, and the Lampguard fights for a newcomer.
    /// </summary>
    private static readonly int[] s_mobsOfCode = [5997, 5998, 5999, 4001, 4002, 3001, 3002, 3003, 3004];

    /// <summary>
    /// An event that lists the first two serves all episodes, or all chests, and never these themselves. The others are seasons of former
    /// years, of which the record keeps nothing: others have followed them, with names that fit every year.
    /// </summary>
    private static readonly EventActivity[] s_activitiesWithoutEvent =
    [
        EventActivity.Campaign, EventActivity.Containers,
        EventActivity.ValentinesDay, EventActivity.QueenInvasion, EventActivity.AncientEye, EventActivity.SummerEvent062022,
        EventActivity.Xmas2022,
    ];

    /// <summary>
    /// What the player doesn't choose: where the game was installed from, and what the sound button puts back. Music and sound have a
    /// switch each, so the one over both stays on, and so do the notifications, which a computer never shows.
    /// </summary>
    private static readonly string[] s_settingsWithoutControl =
        ["GlobalAudioIsOn", "InstallMediaSource", "InstallType", "NotificationsEnabled"];

    private static string Sources => Path.Combine(App.projectPath!, "Game");

    [Test]
    public void EveryWindowIsOpenedBySomething()
    {
        string[] windows = [.. typeof(Window).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract)
            .Select(type => type.Name)];
        HashSet<string> named = [];
        foreach (string file in Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories))
        {
            string own = Path.GetFileName(file).Split('.')[0];
            if (own.Contains("Sample") || own.Contains("Gallery"))
                continue;

            foreach (string line in File.ReadLines(file).Where(line => !line.TrimStart().StartsWith("//")))
                named.UnionWith(Names.Matches(Asking.Replace(line, "")).Select(match => match.Value).Where(name => name != own));
        }

        Assert.That(windows.Except(named).Except(s_tools), Is.EquivalentTo(s_windowsWithoutDoor));
    }

    [Test]
    public void EveryShipItsWeaponsAndTheirConditionsAreMet()
    {
        GameContent.Load();
        var reach = new Reach();
        foreach (IStorageBase table in DesignData.All.Where(table => table is not (MobStorage or AbilityStorage or PassiveAbilityStorage)))
            reach.Follow(table.Records);
        reach.Follow(RemoteContent.Load().General);
        reach.Follow(MobStorage.Const);
        reach.Follow(HeroStorage.Const);

        var added = reach.Seen.OfType<AbilityAction>().Where(action => action.Type == ActionType.ConditionAdd)
            .Select(action => (ConditionType)action.GetFloatParams()![0]).ToHashSet();
        Assert.Multiple(() =>
        {
            Assert.That(MobStorage.Instance.Items.Where(mob => !reach.Seen.Contains(mob)).Select(mob => mob.Id),
                Is.EquivalentTo(s_mobsOfCode));
            Assert.That(ConditionKind.All.Where(kind => kind.Build is not null).Select(kind => kind.Type).Except(added), Is.Empty);
        });
    }

    [Test]
    public void EveryActivityHasAnEventInTheCalendar()
    {
        var content = RemoteContent.Load();
        List<GameplayEvent> dated = content.General.GameplayEventsData.AllEventsList;
        dated.ForEach(live => live.SetupParameters());
        Assert.That(Enum.GetValues<EventActivity>().Where(activity => activity != EventActivity.Any
            && !dated.Exists(live => live.HasActivityType(activity))), Is.EquivalentTo(s_activitiesWithoutEvent));
    }

    [Test]
    public void EverySettingIsChosenSomewhere()
    {
        HashSet<string> chosen = [.. Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) != "LocalSettings.cs").SelectMany(File.ReadLines)
            .SelectMany(line => Chosen.Matches(line)).Select(match => match.Groups[1].Value)];
        Assert.That(typeof(LocalSettings).GetProperties().Where(setting => setting.IsDefined(typeof(MemberAttribute)))
            .Select(setting => setting.Name).Except(chosen).Order(), Is.EqualTo(s_settingsWithoutControl));
    }

    /// <summary>What only asks whether a window is open, closes it, or derives from it.</summary>
    [GeneratedRegex(@"(IsOpen|WindowIsActive|HideWindow|InParents)<\w+>|GetWindow<\w+>\(\)(?!\.(Open|Show)\()|\b(is|is not|or) \(?\w+"
        + @"|class \w+(\s*:\s*\w+)?|typeof\((AchievementsWindow|GMMenuWindow|GoldStoreWindow)\)")]
    private static partial Regex Asking { get; }

    [GeneratedRegex(@"\.(\w+)(?:\[[^]]*\])?(?:,.*\))? \^?= ")]
    private static partial Regex Chosen { get; }

    [GeneratedRegex(@"\b\w*Window\w*\b|\b[A-Z]\w+\b")]
    private static partial Regex Names { get; }

    /// <summary>Goes from record to record, by all that they save.</summary>
    private sealed class Reach
    {
        private static readonly Dictionary<Type, MemberInfo[]> s_members = [];

        public HashSet<object> Seen { get; } = new(ReferenceEqualityComparer.Instance);

        public void Follow(object? found, string name = "")
        {
            switch (found)
            {
                case int id and > 0 when name.Contains("abilit", StringComparison.OrdinalIgnoreCase):
                    Follow(AbilityData.Get(id));
                    Follow(PassiveAbilityData.Get(id));
                    break;
                case int id and > 0 when s_ofUnits.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)):
                    Follow(UnitDataBase.Get(id));
                    break;
                case IEnumerable list and not string:
                    foreach (object? item in list)
                        Follow(item, name);
                    break;
                case { } record when record.GetType() is { IsEnum: false } type
                    && type.Namespace?.StartsWith(nameof(Game), StringComparison.Ordinal) == true
                    && (type.IsValueType || Seen.Add(record)):
                    if (record is UnitInfo unit)
                        Follow(UnitDataBase.Get(unit.Id));
                    if (record is AbilityModifierTree tree)
                        Follow(tree.Nodes);
                    foreach (MemberInfo member in MembersOf(type))
                        Follow(member is FieldInfo field ? field.GetValue(record) : ((PropertyInfo)member).GetValue(record), member.Name);
                    break;
            }
        }

        private static readonly string[] s_ofUnits = ["unit", "mob", "titan", "boss", "hero", "form"];

        private static MemberInfo[] MembersOf(Type type)
        {
            if (s_members.TryGetValue(type, out MemberInfo[]? known))
                return known;

            List<MemberInfo> all = [];
            for (Type? part = type; part is not null && part != typeof(object); part = part.BaseType)
                all.AddRange(part.GetMembers(OWN)
                    .Where(member => member is FieldInfo or PropertyInfo && member.IsDefined(typeof(MemberAttribute))));
            return s_members[type] = [.. all];
        }
    }
}
