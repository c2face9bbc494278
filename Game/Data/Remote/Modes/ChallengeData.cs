/*
 * Ties an enemy, taken from an army or a mission record, to a list of difficulties and a filter on
 * the player's ships. The constructor and the deserialization callback both run Validate, so that
 * the descriptions can be indexed by difficulty. GetEnemy relies on this: it clones the waves that
 * GetBaseEnemy finds and has the clones scaled to the chosen description's power. MatchFilter
 * stands apart and judges a single hero.
 */
namespace Game.Data;

/// <summary>A challenge as the server configures it: an enemy in fifteen strengths, and the ships that may fight it.</summary>
public sealed class ChallengeData : ICallbacks
{
    public ChallengeData() => Validate();

    [Flags]
    public enum EMode { ChallengeSmallSlot = 0, ChallengeBigSlot = 2, IsHidden = 4, ShipGraveyard = 8 }

    [Member(1), Key("id")] public int Id { get; set; }
    [Member(2), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(3), Key("textDesc")] public LocalizedString TextDescription { get; set; } = new();
    [Member(4), Key("timeLimit")] public BaseTimeLimit TimeLimit { get; set; } = new TimeLimits();
    [Member(8), Key("enemy")] public ChallengeEnemy Enemy { get; set; }
    /// <summary>
    /// Enemy decides which table this id is looked up in; MissionDifficulty matters only for a
    /// mission.
    /// </summary>
    [Member(9), Key("armyOrMissionId")] public int ArmyOrMissionId { get; set; } = -1;
    [Member(10), Key("missionDiff")] public MissionDifficulty MissionDifficulty { get; set; }
    [Member(11), Key("descriptions")] public List<ChallengeDescription> Descriptions { get; set; } = [];
    [Member(17), Key("modifiers")] public BattleModifiers Modifiers { get; set; } = new();
    [Member(18), Key("enemy_modifiers")] public BattleModifiers EnemyModifiers { get; set; } = new();
    [Member(20), Key("icon")] public string Icon { get; set; } = "";
    [Member(21), Key("bigSlot")] public bool BigSlot { get; set; }
    [Member(22), Key("isHidden")] public bool IsHidden { get; set; }
    [Member(23), Key("mode")] public EMode Mode { get; set; }
    [Member(24), Key("hint_id")] public int HintId { get; set; } = -1;

    /// <summary>The place in the rotation, from 1.</summary>
    [Member(25), Key("order")] public int Order { get; set; }

    // The filter. What is empty admits every ship.
    [Member(12), Key("ship_roles")] public List<int> ShipRoles { get; set; } = [];
    [Member(13), Key("ability_tags")] public AbilityTags AbilityTags { get; set; } = new();
    [Member(14), Key("passive_ability_tags")] public PassiveAbilityTags PassiveAbilityTags { get; set; } = new();
    [Member(16), Key("fraction")] public UnitFraction Fraction { get; set; }
    [Member(19), Key("ship_tags")] public List<int> ShipTags { get; set; } = [];

    /// <summary>
    /// Gives null for a difficulty outside the list, where the index in GetEnemy would throw.
    /// </summary>
    public ChallengeDescription? GetDescription(ChallengeDifficulty difficulty) => Descriptions.ElementAtOrDefault((int)difficulty);

    /// <summary>The waves as the design tables have them; none when the record is missing.</summary>
    public IReadOnlyList<ArmyInfo> GetBaseEnemy() => Enemy switch
    {
        ChallengeEnemy.Army => ArmyData.Get(ArmyOrMissionId)?.Armies,
        ChallengeEnemy.Mission => MissionData.Get(ArmyOrMissionId)?.Descriptions.ElementAtOrDefault((int)MissionDifficulty)?.Armies,
        _ => null,
    } ?? [];

    /// <summary>Copies of the waves, fitted to the difficulty's power. A player's very first challenge is made easier.</summary>
    public IReadOnlyList<ArmyInfo> GetEnemy(ChallengeDifficulty difficulty)
    {
        float power = Descriptions[(int)difficulty].EnemyPower;
        // Only the presence of the key counts, not the value stored under it.
        if (!PlayerData.Current.InitiatedBattlesMap.ContainsKey(BattleType.Challenge))
            power = BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(power);

        // The generator works on the list in place, so it is handed clones instead of the design
        // tables' own waves.
        List<ArmyInfo> waves = [.. GetBaseEnemy().Select(wave => wave.Clone())];
        HeroGenerator.Default.SetTargetPower(waves, power);
        return waves;
    }

    /// <summary>
    /// All the conditions must hold, but one match within a list is enough. With ShipRoles 2 and 3
    /// and ShipTags 7, a hero of role 3 with tags 7 and 9 passes both, and one without tags fails.
    /// A hero without a role passes any role filter.
    /// </summary>
    public bool MatchFilter(HeroData? hero) =>
        hero != null &&
        (Fraction == UnitFraction.None || Fraction == hero.Fraction) &&
        (hero.Role == null || ShipRoles.Count == 0 || ShipRoles.Contains(hero.RoleId)) &&
        (ShipTags.Count == 0 || hero.Tags.Exists(ShipTags.Contains)) &&
        MatchAbilities(hero);

    /// <summary>Leaves exactly one description for each difficulty, in order.</summary>
    public void Validate()
    {
        // Deserialization may leave null here. A short list is padded with default descriptions
        // and a surplus is dropped: of three given, the first three stay and the rest are
        // defaults.
        List<ChallengeDescription> given = Descriptions ?? [];
        Descriptions =
            [.. Challenge.Difficults.Select(difficulty => given.ElementAtOrDefault((int)difficulty) ?? new ChallengeDescription())];
        // The position in the list decides, so a stored id that disagrees with it is overwritten.
        foreach (ChallengeDifficulty difficulty in Challenge.Difficults)
            Descriptions[(int)difficulty].Difficulty = difficulty;
    }

    void ICallbacks.AfterDeserialize() => Validate();

    private bool MatchAbilities(HeroData hero)
    {
        // Either ability may be null, which counts as no match, as does a passive without a
        // record.
        AbilityData?[] abilities = [hero.AutoAbility, hero.ActiveAbility];
        // The two tag lists are counted together, so the check is skipped only when both are
        // empty. Otherwise one match of either kind admits the hero.
        return AbilityTags.Values.Count + PassiveAbilityTags.Values.Count == 0 ||
            abilities.Any(ability => ability?.Tags.Values.Exists(AbilityTags.Has) == true) ||
            hero.PassiveAbilities.Any(id => PassiveAbilityData.Get(id)?.Tags.Values.Exists(PassiveAbilityTags.Has) == true);
    }
}
