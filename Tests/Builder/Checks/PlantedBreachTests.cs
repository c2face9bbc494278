/*
 * Copies the game's content to a temporary folder, plants many breaches in it and runs the
 * Builder's check on the copy as a separate program. The Spoil methods plant by Change, which
 * replaces text, by Add, which appends lines, or by deleting files, and Expect notes where a
 * message must appear. One run then serves all breaches. Line numbers are worked out by PlaceOf
 * only after the planting, since later plants may move earlier lines.
 */
using Builder;

namespace Tests;

/// <summary>
/// The real checker on a spoilt copy of the game's own content. <see cref="DesignTableTests"/>, <see cref="ShipTableTests"/> and
/// <see cref="BuilderProcessTests"/> plant the other rules.
/// </summary>
[Category("Programs")]
public sealed class PlantedBreachTests
{
    private const string ABILITIES = "data/ability_data/z.table", PASSIVES = "data/passive_ability_data/z.table",
        MOBS = "data/mob_data/z.table";
    private const string RECIPES = "data/items/craft_data.table", BUNDLES = "data/items/bundle_data/z.table";

    /// <summary>
    /// Line holds the start of a line as it reads after the planting, not a number. PlaceOf turns
    /// it into one.
    /// </summary>
    private readonly List<(string File, string Line, string Message)> m_expected = [];
    private DirectoryInfo m_root = null!;
    /// <summary>
    /// Used up by AddAbility, one for each ability. It must stay below 7900, an id that
    /// SpoilAbilities gives out by hand in the same table.
    /// </summary>
    private int m_nextId = 7001;

    private string Content => Path.Combine(m_root.FullName, "Content");

    [SetUp]
    public void MakeRoot() => m_root = Directory.CreateTempSubdirectory();

    [TearDown]
    public void DropRoot() => m_root.Delete(recursive: true);

    [Test]
    public void EachIsReportedWithItsFileAndLine()
    {
        // An empty prefix selects every file, so the checker sees complete content and the game's
        // own folder stays untouched.
        foreach (SourceFile file in ContentBuild.FromFolder(Pipeline.ContentFolder).Files(""))
            Write(file.Path, file.Bytes);
        SpoilUnits();
        SpoilAbilities();
        SpoilEffects();
        SpoilItems();
        SpoilCampaign();
        SpoilNames();
        SpoilConfiguration();
        SpoilShops();

        (int code, string[] report) =
            Programs.Run("Builder", "check", "--content", Content, "--bundles", Path.Combine(m_root.FullName, "bundles"));

        Assert.That(code, Is.EqualTo(1));
        // A line with "broke off" fails the test even if every breach has been found.
        Assert.That(report, Has.None.Contains("broke off"));
        // Further lines are allowed here, unlike in DesignTableTests, because one plant can upset
        // several rules. If something is missing, the message shows the whole report.
        Assert.That(m_expected.Where(
            breach => !report.Any(line => line.StartsWith(PlaceOf(breach.File, breach.Line)) && line.Contains(breach.Message))),
            Is.Empty, string.Join('\n', report));
        // These come from the files that SpoilNames deletes. They are reported at the code that
        // uses them, under Game/, so they can't go through Expect, whose places lie under
        // Content/.
        Assert.That(report, Has.Some.Match(@"^Game/.*\.cs\(\d+\).*no sprite or texture ""sound_off""")
            .And.Some.Match(@"^Game/.*\.cs\(\d+\).*nothing is packed as ""ship_stage""")
            .And.Some.Match(@"^Game/.*\.cs\(\d+\).*no English text"));
    }

    private void SpoilUnits()
    {
        // Change replaces every occurrence, so these factions have no ship left that is marked as
        // ready, and too few remain for the 8 that bot fleets need.
        foreach (string faction in new[] { "ormund", "selhane", "tavrik" })
            Change($"data/hero_data/{faction}.table", "matchmakingReady: true", "matchmakingReady: false");
        Expect("data/hero_data/ormund.table", "| 15658", "bot fleets need 8");
        Change("data/hero_data/selhane.table", "passiveAbilities: 1273", "passiveAbilities: []");
        Expect("data/hero_data/selhane.table", "| 15277", "a virus ship needs a passive");
        Change("data/ability_data/tavrik.table", "DamagePerTarget", "LifeDrainHpPercent");
        Expect("data/hero_data/tavrik.table", "| 17470", "must carry DamagePerTarget");
        Add(MOBS, "- {$like: 5998, id: 5999}", "no test ability for Rage");
        // Takes away the cap of 3 waves: with {global_wave} at 5 the expression now gives 6.
        Change("data/destroyer_data.table", "{global_wave} < 3 ? 1 + {global_wave} : 3", "1 + {global_wave}");
        Expect("data/destroyer_data.table", "constants:", "level 40 pays less");

        // The box is 2 high and centred at height 9, so it reaches from 8 to 10 and leaves out the
        // origin at 0.
        Add("ships/models/adrift.xml", """
            <object is="ShipView"><object is="ShipBehaviour" field="m_behaviour"><object is="ShipRoot" field="m_root">
              <mesh field="m_shipRenderer" mesh="snag"/>
              <object is="ColliderEventListener" field="m_physics m_colliderEventListener">
                <BoxCollider center="0 9 0" size="2 2 2"/></object>
            </object></object></object>
            """, "must enclose its model's origin");
        Change(Find("ship_battle.xml"), """<trigger name="dodge"/>""", """<trigger name="duck"/>""");
        // An empty line start means the first line of the file, for messages that concern the file
        // as a whole.
        Expect(Find("ship_battle.xml"), "", "lacks \"dodge\"");
        Change(Find("ship_shell.xml"), "rage_remove\" clip=\"fall", "rage_remove\" clip=\"rise");
        Expect(Find("ship_shell.xml"), "", "\"rage_remove\" ends a look");
    }

    private void SpoilAbilities()
    {
        Add(ABILITIES, "- {$like: 1111, id: 7900, chargeTime: 0.001}", "must exceed");
        Add(PASSIVES, "- {$like: 1113, id: 7901, chargeTime: 0}", "never fills");
        Add(PASSIVES, "- {$like: 1313, id: 7902}", "BlackSwarm");
        // Only the text changes and the ability keeps its 7%, so the breach is reported at the
        // text.
        Change("texts/en/passiveAbilities/selhane.txt", "gain 7% resistance", "gain 10% resistance");
        Expect("texts/en/passiveAbilities/selhane.txt", "passiveAbility_1243_desc_0", "ability 1243 has no 10");
        const string ORMUND = "texts/en/passiveAbilities/ormund.txt";
        Change(ORMUND, "Once a battle it survives", "Once a wave it survives");
        Expect(ORMUND, "passiveAbility_1183_desc_0", "it happens once a battle");
        // Swaps the two times, which makes both numbers wrong. That is why two messages are
        // expected at one line.
        Change(ORMUND, "Every 12 s its critical chance rises by 25% for 6 s", "Every 6 s its critical chance rises by 25% for 12 s");
        Expect(ORMUND, "passiveAbility_1123_desc_0", "in battle it comes every 12.0 s");
        Expect(ORMUND, "passiveAbility_1123_desc_0", "nothing of it lasts 12 s in battle, but 6 s");
        Change("data/ability_data/ormund.table", "  shown: [atk]*0.8, [atk]*1.5", "");
        Expect("texts/en/abilities/ormund.txt", "ability_1172_desc_0", "no battle shows 2897, which {1} stands for");
        // The modifier loses its parameters and expression, but the report is expected at tree
        // 1006, which makes the promise.
        Change("data/ability_modifier_data.table", "type2: AbilityHitNumber, parameters: 0, expression: 1", "type2: AbilityHitNumber");
        Expect("data/ability_modifier_tree_data.table", "- id: 1006", "promises 768 with each use of ability 8013 and brings");
        // Expects nothing at its own line. It gives passive ability 7902, planted above, to a mob
        // with the BlackSwarm tag.
        Add(MOBS, "- {$like: 1001, id: 7902, tagsEnum: BlackSwarm, passiveAttackBase: 1, passiveAbilities: 7902}");
        AddAbility("aim: Cursor", "there is no cursor");
        AddAction("do: All", "one kind of condition");
        AddAction("do: Stun, seconds: -1", "is negative");
        // The values lie just outside their ranges: a tick of 0.2 s where 0.5 is the least, and
        // below 101 s where 100 is the most.
        AddAction("do: Ignite, seconds: 3, tick: 0.2", "must be at least 0.5");
        AddAction("do: TemplarPerk, seconds: 100", "must outlast a round");
        AddAction("do: Capture, seconds: 101", "must be 1 to 100");
        AddAction("do: AuraAdd, expression: 0, aura: OnActionAdd Self, additionalAbility: 1111", "PartOfComplexAbility");
    }

    private void SpoilEffects()
    {
        // Leaves its <object> open so that more can be put inside. Each template that starts with
        // it has to end with </object>.
        const string SALVO = """<object><LifeTime m_time="9"/><FxMissiles m_missilesCount="1"/>""";
        const string MISSILE = """<fx-missile field="m_missilePrefab" off="true"/>""";

        // No file is written for this one, since the missing effect is the breach.
        AddAbility("effect: nowhere", "does not exist");
        AddEffect("<object/>", "has no LifeTime");
        AddEffect("""<fx-bullet life="0.2"/>""", "to cross the field");
        AddEffect("""<fx-wall mob="4999"/>""", "mob 4999 does not exist");
        AddEffect("""<object><LifeTime m_time="9"/><CatmullRomSpline/></object>""", "without an acceleration curve");
        AddEffect($"""{SALVO}<object is="FxMissile" field="m_missilePrefab" off="true"/></object>""", "missile has no curve");
        AddEffect($"""{SALVO}{MISSILE}<object field="m_animator"><anim name="launch" time="1" y="0 1"/></object></object>""",
            "never switches its animator off");
        AddEffect("""<object><LifeTime m_time="9"/><FxMachineGun3/>""" +
            """<object is="FxMissile" field="m_missileLeftSidePrefab m_missileRightSidePrefab" off="true"/></object>""",
            "without a trail");
        AddEffect("""<object><LifeTime m_time="9"/><FxLighting/><CatmullRomSpline/><object field="m_hitPrefab" off="true"/></object>""",
            "grows from scale 0");
        // These effects come with the content. The breach lies in how the ability uses them, so no
        // template is planted.
        AddAbility("effect: kit_laser, aim: Enemy All", "needs a single automatic target");
        AddAbility("effect: kit_dash", "no clip that brings it back");
        AddAbility("effect: kit_bullet, Repeat: 2, RepeatDelay: 0.05", "less than 0.1 s apart");
    }

    private void SpoilItems()
    {
        Add("data/items/hero_skin_data/z.table",
            "- {$like: 61001, Id: 61901, SkinIndex: 3, SkinBlueprintId: 404, BonusStats: [{Param: Shield}]}",
            "no currency 404", "too few for skin 3", "write MaxShield");
        // The bundle lists its own id, 51901, among its items, and All is no way to roll it: two
        // breaches in one row.
        Add(BUNDLES, "- {Id: 51901, DropType: All, Items: [(51901)]}", "All cannot be rolled", "contains itself");
        // 11490 is silver, the count is 2 instead of 1, and item 21201 can be made already, so one
        // row breaks three rules.
        Add(RECIPES, "- {id: 1901, itemId: 21201, count: 2, ingredients: [(11490, 1)]}", "exactly one piece", "silver is no ingredient",
            "a recipe already");
        Add(RECIPES, "- {id: 1902, itemId: 34741, ingredients: [(34741, 1)]}", "needed to make itself");
        Add("data/items/currency_data/z.table", "constants: {TritiumId: 11490, StaminaId: 404}", "are both 11490",
            "404, which is no currency");
        Change("builtin/data/label_symbols.table", "Symbol_Silver", "Symbol_Tin");
        Expect("builtin/data/label_symbols.table", "", "[Symbol_Silver]");
        Change("data/items/add_exp_data.table", "(60, 0.05)", "(60, 0)");
        Expect("data/items/add_exp_data.table", "constants:", "m_holdDelay");
        // Turns every "true" in the table to "false", so frame 91001 is no longer free.
        Change("data/items/frame_data.table", "true", "false");
        Expect("data/items/frame_data.table", "| 91001", "must be free from the start");
        Add("data/items/avatar_data.table", "- {Id: 81901, Icon: kettle, IsDefaultAvatar: true}", "no sprite \"kettle\"");
        // A letter S takes the place of the 5, so "2S6" is no number. In heaps.txt below, the
        // letter O does the same to 400.
        Change("ui/goods/chests.txt", "256  chest_casket", "2S6  chest_casket");
        Expect("ui/goods/chests.txt", "ui/atlases/icons_items/chest-event", "a chest needs a target, a width");
        Change("ui/goods/heaps.txt", "1   400", "1   4OO");
        Expect("ui/goods/heaps.txt", "ui/atlases/characters/karran-big", "perhaps a width");
    }

    private void SpoilCampaign()
    {
        Change("missions/first_light.map", "pos=\"16 0 -12\"", "pos=\"4 0 -58\"");
        Expect("missions/first_light.map", "  <globe ground=\"globe_haven\"", "lies inside this <globe>");
        Change("missions/last_lamp.map", "mine=\"-114 -72\"", "mine=\"-118 23\"");
        Expect("missions/last_lamp.map", "<map seed", "too near to something else");
        // Ends with the header of the mission table, so that the next Add can append a row to it.
        // For the same reason nothing may be added to this file in between.
        Add("missions/09_z.plan", "id: 1009\nscene: 1001\nequipment: 51101\nships:\n  Ghost: 404\n| id | blueprint | briefing | waves |");
        Add("missions/09_z.plan", "| 9001 | 11490 | 404 | Ghost |", "no unit 404", "no dialog 404", "a Weight bundle with blueprints");
        // Puts the new episode among the ordered ones, where its single mission is too few for the
        // 9 main missions expected.
        Change("data/episode_data.table", "orderedEpisodes: 1001", "orderedEpisodes: 1009, 1001");
        Expect("missions/09_z.plan", "id: 1009", "needs 9 main missions");
        Add("data/space_enemies_data.table", "- {$like: 4591, id: 4592, difficultyModifier: 16}", "must lie between 1 and 15");
        Change("data/battle_scene_data.table", "battle_scene_episode_07-02", "battle_scene_episode_07-09");
        Expect("data/battle_scene_data.table", "| 1008", "no battle scene \"battle_scene_episode_07-09\"");
        // The changed wave makes mission 5003 equal to 5002, so the breach needs both missions to
        // stay as they are otherwise.
        Change("missions/long_quiet.plan", "| Knell,Lull,Lull /", "| Mute,Lull,Lull /");
        Expect("missions/long_quiet.plan", "| 5003 |", "the same wave as mission 5002");
        // The # turns the row into a comment, so the episode loses a mission and its count no
        // longer fits.
        Change("missions/choir_of_glass.plan", "| 3505 |", "# | 3505 |");
        Expect("missions/choir_of_glass.plan", "id: 1003", "14 main and 4 side missions");
        Change("data/dialog_data.table", "    | 1002     | 1     | tusk   | Right      | Ally |\n", "");
        Expect("data/dialog_data.table", "- id: 1002", "pages: 1");
        // Thirty words are put before the present text, so the page exceeds its limit of 30
        // however short it was.
        Change("texts/de/dialogs.txt", "dialog_1001_text_0\t", "dialog_1001_text_0\t" + string.Concat(Enumerable.Repeat("viel ", 30)));
        Expect("texts/de/dialogs.txt", "dialog_1001_text_0", "a page has at most 30");
        // The hint's text stays and its fleet changes: 15277 takes the place of 11004, and with it
        // goes the Silence that the text speaks of. The report is therefore expected at the text.
        Change("data/hint_data.table", "[14295, 15841, 11004, 11007]", "[14295, 15841, 15277, 11007]");
        Expect("texts/en/hints.txt", "hint_1208_text_0", "a fleet that is shown with this has no Silence");
        Change("texts/en/hints.txt", "asks for Guard, Engineer", "asks for ZealotNoDebuff");
        Expect("texts/en/hints.txt", "hint_1144_text_1", "no ship that players can own has ZealotNoDebuff");
        Change("texts/en/missions.txt", "Sink them while yours is still awake", "Take somebody who wakes them");
        Expect("texts/en/missions.txt", "mission_5011_desc_0", "needs a comment above it");
    }

    private void SpoilNames()
    {
        Add("data/dialog_data.table", "- {id: 7001, entries: [{dialogId: 7001, icon: stranger}]}", "no sprite or texture \"stranger\"");
        Add("data/battle_scene_data.table", "- {id: 1901, effects: [{assetPath: prefabs/campaign/gone.prefab}]}", "gone.prefab");
        Add("builtin/data/sounds.table", "m_bossCall: {m_assetPath: whistle}", "\"whistle\"");
        Add("builtin/data/sounds.table", "m_map_Click: {m_clipPath: assets/bundled_resources/sounds/clips/tab.wav}", "tab.wav");
        Add("remote/DynamicCurrencyConfig.table", "| SpaceEmblem | More {event_currency} |", "must not contain it");
        // The three lines go into one file and differ in their text, which is how PlaceOf tells
        // them apart. In the second, x = 0.3 would make the base of pow negative, -0.2.
        Add("shaders/z.shader", "float edge = smoothstep(0.8, 0.5, x);", "lower edge first");
        Add("shaders/z.shader", "float spot = exp(-pow(x - 0.5, 2.0));", "write x * x");
        Add("shaders/z.shader", "float wave = pow(0.5 + 0.5 * sin(x), 4.0);", "write max");
        Add("texts/en/common/z.txt", "Only_English\tAhoy", "missing in Russian, German, French, Polish, Ukrainian");
        Add("texts/de/common/z.txt", "Only_German\t1.500 Taler", "writes 1.500");
        Add("texts/en/common/z.txt", "Button_Ok\tAye", "\"Button_Ok\" has another text at");
        // Planted without a message, as the English half of the next breach: the Ukrainian text is
        // the same word for word.
        Add("texts/en/common/z.txt", "Only_Copied\tHeave to");
        Add("texts/ua/common/z.txt", "Only_Copied\tHeave to", "is still English");
        Change(Find("OptionsWindow.xml"), "[Settings_Title]", "Options");
        Expect(Find("OptionsWindow.xml"), "", "\"Options\" is never translated");
        // The test asks for these three by itself. No breach may be expected inside a deleted
        // file, because PlaceOf reads the file after the run.
        foreach (string file in new[] { Find("sound_off.svg"), Find("ship_stage.xml"), "texts/en/common/battle_ui.txt" })
            File.Delete(Path.Combine(Content, file));
    }

    private void SpoilConfiguration()
    {
        // With the start moved from 30 to 31, level 30 belongs to no entry.
        Change("remote/TitanConfig.table", "MinLevel: 30", "MinLevel: 31");
        Expect("remote/TitanConfig.table", "  - Id: 2", "leave a gap");
        Change("remote/AdsStorage.table", "| 1200     |              |", "| 1200 | (11490, 50) |");
        Expect("remote/AdsStorage.table", "  | DailyReward", "pays what no player is shown");
        // The line break ends the number, so that "lb_reward: 10" does not also match a value such
        // as 100. It needs files with plain \n line ends.
        Change("remote/GameplayEventsData.table", "lb_reward: 10\n", "lb_reward: 99\n");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 2\n", "reward table 99, which doesn't exist");

        // Eight copies of one board, which upset two rules: event 1 counts for the same board
        // repeatedly, and the calendar has 8 boards running at once.
        string boards = string.Concat(Enumerable.Repeat("\n        - {actionType: CurrencyGain, lbType: Power, activity: Halloween}", 8));
        Change("remote/GameplayEventsData.table", "roulette_id: 5\n", $"roulette_id: 5\n      globalRatingsList:{boards}\n");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 1\n", "counts for the board Power");
        Expect("remote/Calendar.table", "  | EmberNight", "8 boards count at once");
        Change("remote/Calendar.table", "| CodeHunt          | 17    | 28    | 6 ", "| CodeHunt          | 17    | 28    | 9 ");
        Expect("remote/Calendar.table", "  | CodeHunt", "changes that while it runs");

        Change("remote/GameplayEventsData.table", "| 11313      | SpringEventCurrency032022 |", "| 11313 | Power |");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 3\n", "counts nothing for it");
        Change("remote/GameplayEventsData.table", "activities: [Inferno]", "activities: [Inferno, QuestSet]");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 21\n", "its page Inferno no GenericEventOpenTrialsWindow");
        Change("remote/GameplayEventsData.table", "QuestSet, EventHistory, OffersSet", "QuestSet, OffersSet");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 4\n", "lacks EventHistory, which pays it");
        // Without this drop the currency 11309 can't be won, so both the event that names it and
        // the currency's own row are reported.
        Change("data/space_entity_data.table", " {itemId: 11309, chance: 1}", "");
        Expect("remote/GameplayEventsData.table", "  - ServerId: 21\n", "name \"Furnace key\", which it neither pays nor takes");
        Expect("data/items/currency_data/currencies.table", "| 11309", "only money buys it");

        Change("remote/Quests/newcomer.table", "(34741, 3)", "(99999, 3)");
        Expect("remote/Quests/newcomer.table", "  | NewPlayerQuest | 106", "99999 x 3 is no item");
        Change("remote/Quests/newcomer.table", "| 18       |", "| 17       |");
        Expect("remote/Quests/newcomer.table", "  | NewPlayerQuest | 119", "opens at level 18");
        Change("remote/Battlepass.table", "MarathonQuestExp: 2500", "MarathonQuestExp: 900");
        Expect("remote/Battlepass.table", "          | BattlepassWeeklyQuest | [Task_Missions]", "pays 1.2 times as much");
        Change("remote/Quests/extended.table", "{$type: BuyItemCondition}",
            "{$type: BuyItemCondition, ProcessButtonDestinationValue: Lobby_Main}");
        Expect("remote/Quests/extended.table", "      | 1512", "only knows the condition's own way");
        // The doubled backslash is C# escaping, and the table itself holds a single one. Without
        // the icon line the picture would have to come from the condition, which has none.
        Change("remote/Achievements.table", "    Icon: questicones\\quest_gifts_icon\n", "");
        Expect("remote/Achievements.table", "  - Id: 27\n", "SendGiftsCondition brings no picture");
        // The id 1 is taken and the condition is left bare, so one line brings four messages.
        Add("remote/Achievements.table", "  - {Id: 1, Condition: {$type: AddFriendCondition}}", "another achievement with the id 1",
            "is never met", "no goal", "its button leads nowhere");
    }

    private void SpoilShops()
    {
        const string OFFERS = "remote/IAPStore/offers.table";
        Change(OFFERS, "getShipRank(11001) = 0", "getShipRnk(11001) = 0");
        Expect(OFFERS, "  - SlotId: 301\n", "There is no function \"getShipRnk\"");
        // No day is at least 3 and below 2, so the condition can never hold although each part of
        // it is valid.
        Change(OFFERS, "dayOfGame >= 3 && purchases = 0", "dayOfGame >= 3 && dayOfGame < 2 && purchases = 0");
        Expect(OFFERS, "  - SlotId: 304\n", "no player can ever see offer 304");
        Change(OFFERS, "ContentIcon1: Limekiln", "ContentIcon1: Limekin");
        Expect(OFFERS, "  - SlotId: 303\n", "shows \"Limekin\"");
        Change(OFFERS, "    ConditionExpression: lastMission >= 110 && dayOfGame < 14 &&", "    ConditionExpression: dayOfGame < 14 &&");
        Expect(OFFERS, "  - SlotId: 321\n", "before the seventh mission");
        // The slot is looked for under its new id, because PlaceOf reads the file as it is after
        // the change. The same goes for 2101 and 99999 below.
        Change(OFFERS, "SlotId: 322", "SlotId: 105");
        Expect(OFFERS, "  - SlotId: 105\n", "another slot of the store has the id 105");
        Change(OFFERS, "SubscriptionItem: (11456, 120)", "SubscriptionItem: (11102, 20)");
        Expect(OFFERS, "  - SlotId: 307\n", "must pay gold every day");
        Change("remote/DreadnoughtVendorStore3.table", "MoonStone", "Silver");
        Expect("data/items/currency_data/currencies.table", "| 11202", "nothing takes it");
        Change("remote/ArenaStore.table", "| 2207 ", "| 2101 ");
        Expect("remote/ArenaStore.table", "  | 2101 ", "another slot has the id 2101");
        Change("remote/RouletteConfigsStorage.table", "(44295, 1)", "(99999, 1)");
        Expect("remote/RouletteConfigsStorage.table", "      | 7      | (99999, 1)", "there is no item 99999");
        Change("remote/ArenaConfig.table", "(11456, 100) (71002, 1)", "(11456, 100) (71002)");
        Expect("remote/ArenaConfig.table", "      | 1     | (11108, 600) (11456, 100) (71002)",
            "item 71002 has no count; write (71002, 1)");
        // Moves one marker of the bar from 20 to 15, so the steps between the markers are no
        // longer equal.
        Change("remote/ContainersData.table", "| 100        | 20           |", "| 100        | 15           |");
        Expect("remote/ContainersData.table", "  - $like: 1\n", "must lie equally far apart");
        Change("remote/ContainersData.table", "ItemId: 51001", "ItemId: 51003");
        Expect("remote/ContainersData.table", "  - Id: 1\n", "promises a ship");
        // Adds a row before the one for 61015, which makes five sure prizes for four markers.
        Change("remote/ContainersData.table", "      | 61015  | 1 ",
            "      | 11490  | 1         | 100        | 40           |\n      | 61015  | 1 ");
        Expect("remote/ContainersData.table", "  - Id: 0\n", "has 5 sure prizes, and the bar 4 markers");
        Change(OFFERS, "BannerItemId: 47470", "BannerItemId: 17470");
        Expect(OFFERS, "  - SlotId: 342\n", "a bundle with exactly two");
        // Three more items raise the rewards to 8, while the offer's window has 6 cards. The
        // bundle is changed, but the offer that shows it is reported.
        Change("remote/ItemStorage.table", "(45277, 1, 1) (11456, 1200, 1200)",
            "(45277, 1, 1) (11110, 1, 1) (34741, 1, 1) (34800, 1, 1) (11456, 1200, 1200)");
        Expect(OFFERS, "  - SlotId: 311\n", "shows 8 rewards, and StarterOfferWindowTypeB has 6 cards");
        Change("remote/ItemStorage.table", "(15958, 40, 40)", "(51002, 3, 3)");
        Expect(OFFERS, "  - SlotId: 303\n", "which is opened at the purchase");
        Change("ui/windows/Store/IAPStoreOffersWindowGroupB.xml", " m_backgroundsIconsForEmptyBanner=\"offert_bg_17, offert_bg_08\"", "");
        Expect("ui/windows/Store/IAPStoreOffersWindowGroupB.xml", "", "lists of backgrounds is empty");
        Change("remote/ClientConfig.table", "\"TransactionTimeInSeconds\": 3600", "\"TransactionTimeInSeconds\": 0");
        Expect("remote/ClientConfig.table", "", "TransactionTimeInSeconds above 0");
        // The text is read as an expression, and the added bracket is never closed. The report is
        // expected at the slot that uses the text, not in the French file.
        Change("texts/fr/common/offers.txt", "[daily] + ' par jour'", "[daily] + (' par jour'");
        Expect("remote/IAPStore/slots.table", "  - SlotId: 111\n", "no expression in French");
        Change("remote/IAPStore/slots.table", "[Served_Lifetime]", "Gold for good");
        Expect("remote/IAPStore/slots.table", "  - SlotId: 112\n", "\"Gold for good\" is not translated");
    }

    /// <summary>
    /// Copies ability 1111 under a new id and replaces its sequences with the one given, so
    /// whatever the sequence leaves out takes its default.
    /// </summary>
    private void AddAbility(string sequence, string message) =>
        Add(ABILITIES, $"- {{$like: 1111, id: {m_nextId++}, actionSequences: [{{{sequence}}}]}}", message);

    private void AddAction(string action, string message) => AddAbility($"actions: [{{{action}}}]", message);

    /// <summary>
    /// The file is named after the id that AddAbility is about to take, so the name must be used
    /// before that call raises the number. The first template becomes effects/z7009.xml and is
    /// played by ability 7009.
    /// </summary>
    private void AddEffect(string template, string message)
    {
        Add($"effects/z{m_nextId}.xml", template);
        AddAbility($"effect: z{m_nextId}", message);
    }

    /// <summary>Appends lines to a file; the messages are expected at the first of them.</summary>
    private void Add(string file, string lines, params string[] messages)
    {
        // Creates the file if it is missing, but not its folder. An existing file must end with a
        // line break, or the new text would join its last line.
        File.AppendAllText(Path.Combine(Content, file), lines + "\n");
        Array.ForEach(messages, message => Expect(file, lines.Split('\n')[0], message));
    }

    private void Change(string file, string from, string to)
    {
        string path = Path.Combine(Content, file);
        string text = File.ReadAllText(path);
        // Without this, a plant whose text has gone from the content would change nothing, and the
        // failure would look like a fault of the checker.
        Assert.That(text, Does.Contain(from), $"{file} has changed: plant this breach anew");
        File.WriteAllText(path, text.Replace(from, to));
    }

    private void Expect(string file, string lineStart, string message) => m_expected.Add((file, lineStart, message));

    private string PlaceOf(string file, string lineStart)
    {
        string[] lines = File.ReadAllLines(Path.Combine(Content, file));
        // ReadAllLines drops the line breaks. Putting one back lets "  - ServerId: 2\n" find event
        // 2 and not event 21, and an empty start fits the first line.
        return $"Content/{file}({Array.FindIndex(lines, line => $"{line}\n".StartsWith(lineStart)) + 1}):";
    }

    /// <summary>
    /// Takes the first file with that name in any folder, so the name should be unique, and throws
    /// if there is none. Slashes are made uniform because the report's paths use "/".
    /// </summary>
    private string Find(string name) =>
        Path.GetRelativePath(Content, Directory.GetFiles(Content, name, SearchOption.AllDirectories)[0]).Replace('\\', '/');

    private void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Content, file))!);
        File.WriteAllBytes(Path.Combine(Content, file), bytes);
    }
}
