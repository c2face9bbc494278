/*
 * Builds the game's tables in code, so that tests work with known ids and numbers. Records come
 * from Make and Fill, which set fields by the member names of an anonymous object, and a storage's
 * Install then puts them in force. Records refer to each other through the constants at the top,
 * such as a hero's abilities and modules or an episode's missions. The tables in force are global,
 * so what a test changes in them lasts until something is installed over it.
 */
using static Tests.Records;

namespace Tests;

/// <summary>
/// A small world for tests: the real growth numbers, a few ships with plain abilities, one modifier tree and two episodes.
/// Call <see cref="Install"/> in a set-up; change a record with <see cref="Records.Fill"/> or add one with <see cref="Add"/>.
/// </summary>
public static class TestData
{
    public const int WINDLASS = 15658, PLUMBLINE = 11614, LONGWICK = 18001;
    /// <summary>
    /// Ids need to be unique only within their own table: 1001 is at once a mob, an ability, a
    /// modifier, a tree, an episode and a mission.
    /// </summary>
    public const int SNAG = 1001, BOSS = 9001, WINDLASS_COPY = 3001;
    public const int CANNON = 1001, LASER = 1002, SHIELD_PASSIVE = 1003;
    public const int AUTO_MODULE = 11001, PROTECTION_MODULE = 21001, ACTIVE_MODULE = 31001, PASSIVE_MODULE = 41001;
    public const int REPEAT_MODIFIER = 1001, DAMAGE_MODIFIER = 1002, SPEED_MODIFIER = 1003, LASER_TREE = 1001;
    public const int EPISODE_1 = 1001, EPISODE_2 = 1002;
    /// <summary>
    /// These are places in the role list of HeroConstants, counted from one, so reordering that
    /// list changes what they mean.
    /// </summary>
    public const int GUNSHIP = 1, TANK = 2;

    /// <summary>Puts fresh copies of all unit, ability, campaign and item tables and of the game parameters in force.</summary>
    public static void Install()
    {
        InstallGameParams();
        InstallModules();
        InstallAbilities();
        InstallUnits();
        InstallCampaign();
        TestItems.Install();
    }

    /// <summary>Adds records to a table in force.</summary>
    public static void Add<T>(StorageBase<T> table, params T[] records) where T : class, IStorageData =>
        table.Install([.. table.Items, .. records]);

    /// <summary>A hero with modules and the plain abilities, and whatever else is given.</summary>
    public static HeroData Hero(object fields) => Fill(Fill(Armed<HeroData>(), ModuleIds), fields);

    /// <summary>
    /// Unlike a hero, a mob gets no module ids of its own here; they stand in the constants of
    /// MobStorage.
    /// </summary>
    public static MobData Mob(object fields) => Fill(Armed<MobData>(), fields);

    /// <summary>The sequences of an ability that has only one, with these actions.</summary>
    public static object[] Sequence(params object[] actions) => [new { m_hitType = SequenceHitType.HitTarget, m_actions = actions }];

    /// <summary>
    /// Without further nodes this makes a leaf. The order of the given nodes is kept.
    /// </summary>
    public static MissionTreeNode Node(int missionId, params MissionTreeNode[] next) =>
        Make<MissionTreeNode>(new { m_missionId = missionId, m_next = next });

    public static EpisodeData Episode(int id, params MissionTreeNode[] first)
    {
        // The root carries no mission id of its own and only holds the missions that the episode
        // begins with.
        EpisodeData episode = Make<EpisodeData>(new { m_id = id, m_root = new { m_next = first } });
        // The record is built in code and not read from a file, so the step that follows reading
        // is run by hand before anyone uses the episode.
        episode.AfterRead();
        return episode;
    }

    /// <summary>
    /// Each id becomes one unit and repeats are kept, so Wave(SNAG, SNAG) is an army of two.
    /// </summary>
    public static ArmyInfo Wave(params int[] unitIds) => Make<ArmyInfo>(new { m_units = unitIds.Select(id => new UnitInfo { Id = id }) });

    /// <summary>
    /// Serves both as fields of a single hero and as the whole constants of the mob and destroyer
    /// storages, so the member names have to fit all three.
    /// </summary>
    private static object ModuleIds => new
    {
        m_autoModuleId = AUTO_MODULE, m_protectionModuleId = PROTECTION_MODULE,
        m_activeModuleId = ACTIVE_MODULE, m_passiveModuleId = PASSIVE_MODULE,
    };

    /// <summary>
    /// The common base of heroes, mobs and destroyers. Callers fill their own fields over it and
    /// the later value wins: WINDLASS turns the role from GUNSHIP into TANK, while PLUMBLINE keeps
    /// GUNSHIP.
    /// </summary>
    private static T Armed<T>() where T : UnitDataBase, new() => Make<T>(new
    {
        m_autoAbilities = new[] { CANNON }, m_activeAbilities = new[] { LASER }, m_roleId = GUNSHIP, m_tierId = 1, m_factionId = 1,
    });

    private static void InstallGameParams()
    {
        var top = new
            { m_level = 10, m_health = 20, m_shield = 20, m_autoAttack = 20, m_activeAttack = 20, m_passiveAttack = 20, m_power = 20 };
        // The entry for level 1 names no growth, so its other fields keep their defaults. The same
        // track serves both levels and ranks, so a change to it moves both.
        var track = new { m_configs = new object[] { new { m_level = 1 }, top } };
        Make<GameParamsStorage>(new { m_ships = new { m_upgradeData = track, m_rankUpgradeData = track } }).Install();
    }

    private static void InstallModules()
    {
        // Every module has ranks 1 to 15 and nothing else set, whatever its type.
        static T Module<T>(int id) where T : new() =>
            Make<T>(new { m_id = id, m_ranks = Enumerable.Range(1, 15).Select(number => new ModuleRankData(number)) });

        // One price table for all four module storages, with its pairs in rising order from 1 to
        // 100.
        var prices = new { m_constants = new { m_levelUpgradeCost = Table((1, 15), (10, 100), (30, 500), (60, 2000), (100, 10000)) } };
        Make<AutoModuleStorage>(prices).Install(Module<AutoModuleData>(AUTO_MODULE));
        Make<ProtectionModuleStorage>(prices).Install(Module<ProtectionModuleData>(PROTECTION_MODULE));
        Make<ActiveModuleStorage>(prices).Install(Module<ActiveModuleData>(ACTIVE_MODULE));
        Make<PassiveModuleStorage>(prices).Install(Module<PassiveModuleData>(PASSIVE_MODULE));
    }

    private static void InstallAbilities()
    {
        // CANNON gives no first charge time of its own, while LASER charges 7 at first and 13
        // after that. A test that mixes up the two times will therefore see different numbers.
        new AbilityStorage().Install(
            Make<AbilityData>(new { m_id = CANNON, m_chargeTime = 2, m_actionSequences = Sequence(AbilityAction.Attack) }),
            Make<AbilityData>(new
            {
                m_id = LASER, m_firstChargeTime = 7, m_chargeTime = 13, m_actionSequences = Sequence(new { m_expression = "[atk]*3.4" }),
            }));
        // The action names its type and side because it restores the shield of the unit itself;
        // the LASER action leaves both at their defaults.
        new PassiveAbilityStorage().Install(Make<PassiveAbilityData>(new
        {
            m_id = SHIELD_PASSIVE, m_firstChargeTime = 8, m_chargeTime = 10,
            m_actionSequences = Sequence(new { m_type = ActionType.RecoverShield, m_side = ActionSide.Self, m_expression = "[atk]*3" }),
        }));

        // Only REPEAT_MODIFIER has two levels, and it needs a value and an expression for each of
        // them. It names no type and so keeps the default one.
        new AbilityModifierStorage().Install(
            Make<AbilityModifierData>(new
                { m_id = REPEAT_MODIFIER, m_maxLevel = 2, m_values = new[] { 1, 2 }, m_expressions = new[] { "", "" } }),
            Make<AbilityModifierData>(new { m_id = DAMAGE_MODIFIER, m_type = AbilityModifierType.DamageBonus, m_values = new[] { 10 } }),
            Make<AbilityModifierData>(new { m_id = SPEED_MODIFIER, m_type = AbilityModifierType.Speed, m_values = new[] { 5 } }));
        // DAMAGE_MODIFIER hangs below REPEAT_MODIFIER, while SPEED_MODIFIER is a second starting
        // node. The tree thus has both a dependent and an independent modifier.
        object[] nodes =
        [
            new { m_abilityModifierId = REPEAT_MODIFIER, m_nodes = new[] { new { m_abilityModifierId = DAMAGE_MODIFIER } } },
            new { m_abilityModifierId = SPEED_MODIFIER },
        ];
        new AbilityModifierTreeStorage()
            .Install(Make<AbilityModifierTree>(new { m_id = LASER_TREE, m_abilityId = LASER, m_nodes = nodes }));
    }

    private static void InstallUnits()
    {
        // The constants name WINDLASS and PLUMBLINE as initial heroes, so both must stay among the
        // records installed here.
        Make<HeroStorage>(new { m_constants = HeroConstants() }).Install(
            Hero(new
            {
                m_id = WINDLASS, m_prefab = "windlass", m_icon = "windlass", m_class =
                    UnitClass.Frigate, m_roleId = TANK, m_matchmakingReady = true,
                m_healthBase = 1700, m_shieldBase = 900, m_autoAttackBase = 45, m_activeAttackBase = 150, m_passiveAttackBase = 60,
                m_passiveAbilities = new[] { SHIELD_PASSIVE },
            }),
            Hero(new
            {
                m_id = PLUMBLINE, m_prefab = "plumbline", m_icon = "plumbline", m_matchmakingReady = true,
                m_healthBase = 1050, m_shieldBase = 550, m_autoAttackBase = 56, m_activeAttackBase = 190, m_passiveAttackBase = 60,
            }));

        // WINDLASS_COPY has no base numbers of its own, only the id of the hero it refers to and
        // the flag for referred stats. SNAG and BOSS carry their own.
        Make<MobStorage>(new { m_constants = ModuleIds }).Install(
            Mob(new { m_id = SNAG, m_prefab = "snag", m_healthBase = 510, m_shieldBase = 160, m_autoAttackBase = 63,
                m_activeAttackBase = 218 }),
            Mob(new
            {
                m_id = BOSS, m_icon = "selvage", m_tagsEnum = Tagged(UnitTags.Type.Boss),
                m_healthBase = 3850, m_shieldBase = 1650, m_autoAttackBase = 99, m_activeAttackBase = 286,
            }),
            Mob(new { m_id = WINDLASS_COPY, m_heroId = WINDLASS, m_referalStats = true }));

        DestroyerData longwick = Fill(Armed<DestroyerData>(), new
        {
            m_id = LONGWICK, m_class = UnitClass.Destroyer, m_rank = 5, m_healthBase = 9000, m_tagsEnum = Tagged(UnitTags.Type.Destroyer),
        });
        // The constants are filled twice, first with the module ids and then with the initial
        // destroyer. This needs Fill to write into the constants already there; a new object would
        // lose the module ids.
        Fill(Make<DestroyerStorage>(new { m_constants = ModuleIds }), new { m_constants = new { m_initialDestroyer = LONGWICK } })
            .Install(longwick);
        // Installed without records, so no crew from an earlier set-up stays in force.
        new CrewStorage().Install();
    }

    private static object HeroConstants()
    {
        // Ids follow the order of the names, counted from one: tier 1 is Common and faction 1 is
        // Ormund, the two that Armed gives to every unit.
        static object Named(params string[] names) =>
            new { m_list = names.Select((name, index) => new { m_id = index + 1, m_name = name }) };

        (string Name, BattlefieldRow Row, int Crit)[] roles =
        [
            ("Gunship", BattlefieldRow.Middle, 16), ("Tank", BattlefieldRow.Front, 6), ("ECM", BattlefieldRow.Back, 10),
            ("Guard", BattlefieldRow.Front, 8), ("Engineer", BattlefieldRow.Back, 8),
        ];
        // One row for each of the five ranks, with four steps in a row. The steps of the first add
        // up to 1 + 2 + 3 + 4 = 10, those of the second to 20 and those of the last to 160.
        int[][] blueprints = [[1, 2, 3, 4], [5, 5, 5, 5], [10, 10, 10, 10], [20, 20, 20, 20], [40, 40, 40, 40]];
        // The phantom ids must point at records that InstallUnits adds. In m_expToLevel the amount
        // comes first and the level second, so 48 goes with level 2; the last pair reaches one
        // past level 100.
        return new
        {
            m_unitPowerK = 100,
            m_phantomId = PLUMBLINE,
            m_phantomMobId = SNAG,
            m_initialHeroes = new[] { WINDLASS, PLUMBLINE },
            m_expToLevel = Table((48, 2), (128, 8), (360, 12), (960, 20), (2240, 40), (3600, 60), (6000, 80), (10400, 100), (10600, 101)),
            m_rankUpgrades = blueprints.Select(steps => new { m_blueprints = steps }),
            m_rankToSilverCost = Table((1, 200), (2, 1500), (3, 8000), (4, 40000), (5, 100000)),
            m_roles = new
            {
                m_list = roles.Select((role, index) =>
                    new { m_id = index + 1, m_name = role.Name, m_row = role.Row, m_rankToCritChance = Table((1, role.Crit)) }),
            },
            m_tiers = Named("Common", "Uncommon", "Rare", "Epic", "Legend"),
            m_factions = Named("Ormund", "Selhane", "Tavrik", "Ravel", "Ullage"),
        };
    }

    private static void InstallCampaign()
    {
        // The ids 3569 and 8496 break the run of numbers on purpose of order: a mission's place
        // comes from the chain and can't be worked out from its id.
        EpisodeData[] episodes =
        [
            Episode(EPISODE_1,
                Chain([1001, 1002, 3569, 1004, 1005, 1006, 1007, 1008, 1009, 8496], (3569, 1501), (1005, 1502), (1008, 1503))),
            Episode(EPISODE_2, Chain([2001, 2002, 2003])),
        ];
        Make<EpisodeStorage>(new { m_constants = new { m_activeEpisodesCount = 2 }, m_orderedEpisodes = new[] { EPISODE_1, EPISODE_2 } })
            .Install(episodes);
        // Missions are made from the lists of the episodes, so a mission added to a chain above
        // gets its record and its episode id from here.
        new MissionStorage().Install(
            episodes.SelectMany(episode => episode.MainMissions.Concat(episode.SideMissions).Select(id => Mission(id, episode.Id))));
        // The armies of these missions sit inside their descriptions, so this table can stay
        // empty, as can the dialogs and hints.
        new ArmyStorage().Install();
        new DialogStorage().Install();
        new HintStorage().Install();
    }

    /// <summary>
    /// Builds the tree from the front, one main mission for each call. Chain([2001, 2002, 2003])
    /// gives 2001, which leads to 2002, which leads to 2003. At least one main mission is needed.
    /// </summary>
    private static MissionTreeNode Chain(int[] main, params (int Parent, int Id)[] sides)
    {
        IEnumerable<MissionTreeNode> branches = sides.Where(side => side.Parent == main[0]).Select(side => Node(side.Id));
        // The next main mission comes before the side ones: 3569 leads to 1004 and then 1501. The
        // last main mission is made without children, so a side mission needs a parent that has
        // another main one after it.
        return main.Length > 1 ? Node(main[0], [Chain(main[1..], sides), .. branches]) : Node(main[0]);
    }

    private static MissionData Mission(int id, int episodeId)
    {
        MissionData mission = Make<MissionData>(new { m_id = id, m_episodeId = episodeId });
        // The descriptions already exist on a new record and are changed in place. Each gets a
        // wave of its own, so changing one army leaves the others alone.
        foreach (MissionDescription description in mission.Descriptions)
            Fill(description, new { m_armies = new[] { Wave(SNAG, SNAG) }, m_staminaCost = 6 });
        return mission;
    }
}
