using System.Reflection;
using Builder;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Tests;

/// <summary>
/// Whatever the game has, a player meets: a window by something that opens it, a ship in his fleet or before it, a weapon and a condition
/// on such a ship. The lists name what is complete and waits for somebody who asks for it.
/// </summary>
[Category("Content")]
public sealed class ReachTests : EngineTest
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

    /// <summary>What their openers tell them only changes a detail.</summary>
    private static readonly string[] s_windowsThatFillThemselves =
        ["FactionsDescriptionWindow", "FleetWindow", "FocusWindow", "StatusPanel"];

    /// <summary>What lends its window to others, or is for developers.</summary>
    private static readonly string[] s_tools = ["Gallery", "StartMissionCheatWindow", "StarterOfferWindow", "WebStorePromoOfferWindow"];

    /// <summary>
    /// Conditions are tried out on the first three.
    /// The walls are raised by the effects of abilities, and the Lampguard fights for a newcomer.
    /// </summary>
    private static readonly int[] s_mobsOfCode = [5997, 5998, 5999, 4001, 4002, 3001, 3002, 3003, 3004];

    /// <summary>
    /// An event that lists the first two serves all episodes, or all chests, and never these themselves. No event is played in the list
    /// of quests. The others are seasons of former years, of which the record keeps nothing: others have followed them, with names that
    /// fit every year.
    /// </summary>
    private static readonly EventActivity[] s_activitiesWithoutEvent =
    [
        EventActivity.Campaign, EventActivity.Containers, EventActivity.DailyQuests,
        EventActivity.ValentinesDay, EventActivity.QueenInvasion, EventActivity.AncientEye, EventActivity.SummerEvent062022,
        EventActivity.Xmas2022,
    ];

    /// <summary>
    /// What the player doesn't choose: where the game was installed from, and what the sound button puts back. Music and sound have a
    /// switch each, so the one over both stays on, and so do the notifications, which a computer never shows.
    /// </summary>
    private static readonly string[] s_settingsWithoutControl =
        ["GlobalAudioIsOn", "InstallMediaSource", "InstallType", "NotificationsEnabled"];

    [Test, Category("Guard")]
    public void EveryWindowIsOpenedBySomething()
    {
        ILookup<string, CodeUse> uses = CodeIndex.Of("Game").Uses.Where(use => use.Code != null && !use.Place.file.Contains("Sample"))
            .ToLookup(use => use.Type.Split('+')[0]);
        HashSet<Place> opening = [.. uses.SelectMany(type => type).Where(use => use.Name is "Open" or nameof(Window.Show))
            .Select(use => use.Place)];
        string[] closed =
        [
            .. from type in typeof(Window).Assembly.GetTypes()
               where type.IsSubclassOf(typeof(Window)) && !type.IsAbstract && !s_tools.Contains(type.Name)
               where !uses[type.FullName!].Where(use => use.User.Split('+')[0] != type.FullName).GroupBy(use => use.Place)
                   .Any(line => !line.Any(Asks) || opening.Contains(line.Key))
               select type.Name,
        ];
        Assert.That(closed.Except(s_windowsWithoutDoor), Is.Empty,
            "Nothing opens these. Give them a button, or say in ReachTests why they wait for one");
        Assert.That(s_windowsWithoutDoor.Except(closed), Is.Empty, "These are opened by now: take them out of the list in ReachTests");
    }

    /// <summary>Without a sample a window is only tested as it stands before its opener has told it what to show.</summary>
    [Test, Category("Guard")]
    public void EveryWindowThatIsFilledHasASample()
    {
        IEnumerable<string> bare = from type in UICore.WindowTypes
                                   where WindowGallery.EntriesOf(type).First() == type.Name && type.GetProperties(OWN).Any(IsFilled)
                                   select type.Name;
        Assert.That(bare.Except(s_windowsThatFillThemselves), Is.Empty,
            "These have no sample: write a static method with [Sample] that fills them as their openers do");

        static bool IsFilled(PropertyInfo property) => property.SetMethod is { IsPublic: true, IsStatic: false }
            && !property.PropertyType.IsAssignableTo(typeof(Delegate));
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
            Assert.That(ConditionKind.All.Where(kind => kind.Build is not null).Select(kind => kind.Type).Except(added), Is.Empty,
                "No ship that a player meets has an ability that adds these conditions");
        });
    }

    [Test, Category("Guard")]
    public void EveryActivityHasAnEventInTheCalendar()
    {
        var content = RemoteContent.Load();
        List<GameplayEvent> dated = content.General.GameplayEventsData.AllEventsList;
        dated.ForEach(live => live.SetupParameters());
        Assert.That(Enum.GetValues<EventActivity>().Where(activity => activity != EventActivity.Any
            && !dated.Exists(live => live.HasActivityType(activity))), Is.EquivalentTo(s_activitiesWithoutEvent),
            "Give what is extra to an event of Content/remote/GameplayEventsData.table, and take what is missing out of ReachTests");
    }

    [Test, Category("Guard")]
    public void EverySettingIsChosenSomewhereAndObeyedElsewhere()
    {
        HashSet<Place> filling = [.. CodeIndex.Of("Game").UsesOf(typeof(Dictionary<,>), "set_Item").Select(use => use.Place)];
        string[] settings = [.. typeof(LocalSettings).GetProperties()
            .Where(setting => setting.IsDefined(typeof(MemberAttribute))).Select(setting => setting.Name)];
        string[] fixedOnes = [.. settings.Where(setting => !UsesOf($"set_{setting}").Any()
            && !UsesOf($"get_{setting}").Any(use => filling.Contains(use.Place)))];
        string[] idle = [.. settings.Where(setting => UsesOf($"get_{setting}").All(use => use.User == typeof(OptionsWindow).FullName))];
        Assert.Multiple(() =>
        {
            Assert.That(fixedOnes.Except(s_settingsWithoutControl), Is.Empty,
                "No code changes these settings of LocalSettings. Give them a switch, as OptionsWindow has for the others");
            Assert.That(s_settingsWithoutControl.Except(fixedOnes), Is.Empty,
                "These are chosen by now: take them out of the list in ReachTests");
            Assert.That(idle.Except(s_settingsWithoutControl), Is.Empty,
                "No code obeys these settings of LocalSettings: their switch does nothing");
        });

        static IEnumerable<CodeUse> UsesOf(string accessor) =>
            CodeIndex.Of("Game").UsesOf(typeof(LocalSettings), accessor).Where(use => use.User != typeof(LocalSettings).FullName);
    }

    /// <summary>Only looks whether a window is open or which one it is, closes it, or asks it something once it is there.</summary>
    private static bool Asks(CodeUse use) => use.Code switch
    {
        { OpCode.Code: Code.Isinst or Code.Castclass } => true,
        { OpCode.Code: Code.Ldtoken } token =>
            use.Member == ".cctor" || token.Next?.Next?.Operand is MethodReference { Name: "op_Equality" },
        { Operand: GenericInstanceMethod call } => call.Name is "GetWindow" or "IsOpen" or "WindowIsActive" or "HideWindow" or "InParents",
        _ => false,
    };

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
