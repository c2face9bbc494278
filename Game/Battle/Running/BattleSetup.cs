namespace Game.Battle;

/// <summary>
/// The two sides of a battle, read from a command line: <c>"Windlass@20,Plumbline,,Descant" "Snag,Fray/Shears"</c>.
/// Places are front, left, right and back; a ship is a name, a design id or <c>*</c> for a drawn hero; <c>/</c> starts the next wave.
/// <c>Windlass+2</c> wears its second skin.
/// </summary>
public sealed record BattleSetup(List<Player> Aggressors, List<Player> Defenders)
{
    /// <summary>High enough for passive abilities.</summary>
    public const int DEFAULT_LEVEL = 10;

    private const char SKIN = '+';
    private const string DRAWN = "*";
    private const string DRAWN_FLEET = "*,*,*,*";

    private static readonly SeededRandom s_random = new("DrawnFleets");

    /// <summary>Without the teams and waves that have no ships: nobody could fight them.</summary>
    public BattleSetup Manned => new(GetManned(Aggressors), GetManned(Defenders));

    /// <summary>A side that is left out is drawn. Throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static BattleSetup Parse(params IReadOnlyList<string> sides)
    {
        if (sides.Count > 2)
            throw new FormatException($"A battle has two sides, not {sides.Count}. Put each in quotes, without blanks between its ships.");

        return new BattleSetup(
            ParseSide(sides.ElementAtOrDefault(0) ?? DRAWN_FLEET, BattleSide.Agressor),
            ParseSide(sides.ElementAtOrDefault(1) ?? DRAWN_FLEET, BattleSide.Defender));
    }

    private static List<Player> GetManned(List<Player> teams) => teams.FindAll(team => team.Units.Count > 0);

    private static List<Player> ParseSide(string text, BattleSide side) =>
        [.. text.Split('/').Select((team, index) => ParseTeam(team, new Player($"{side} {index + 1}", side)))];

    private static Player ParseTeam(string text, Player team)
    {
        var places = text.Split(',', StringSplitOptions.TrimEntries).Select(ParsePlace).ToList();
        if (places.Count > Player.MaxUnits)
            throw new FormatException($"\"{text}\" has {places.Count} places; a fleet has {Player.MaxUnits}: front, left, right, back");

        Queue<UnitDataBase> drawn = DrawHeroes(places.Count(place => place.Ship.Split(SKIN)[0] == DRAWN));
        for (int i = 0; i < places.Count; i++)
        {
            if (places[i].Ship.Split(SKIN) is not [{ Length: > 0 } name, .. var skin])
                continue;

            IUnitInstance ship = CreateShip(name == DRAWN ? drawn.Dequeue() : FindDesign(name), places[i].Level);
            if (skin is [var number])
                ship.SkinIndex = int.Parse(number, System.Globalization.CultureInfo.InvariantCulture);
            team.AddUnit(ship, (BattlePos)i);
        }

        return team.Units.Count > 0 ? team : throw new FormatException($"{team.Name} has no ships");
    }

    private static (string Ship, int Level) ParsePlace(string text) => text.Split('@', StringSplitOptions.TrimEntries) switch
    {
        [var ship] => (ship, DEFAULT_LEVEL),
        [var ship, var number] when int.TryParse(number, out int level) && level > 0 => (ship, level),
        _ => throw new FormatException($"\"{text}\" needs a level from 1 up behind its @"),
    };

    /// <summary>Different heroes as long as there are enough, those made for the front first.</summary>
    private static Queue<UnitDataBase> DrawHeroes(int count)
    {
        if (count == 0)
            return [];

        HeroData[] pool = HeroStorage.Instance.Items.Where(hero => hero.MatchmackingReady).ToArray();
        if (pool.Length == 0)
            throw new FormatException("No hero is ready for matchmaking, so none can be drawn");

        s_random.Shuffle(pool);
        return new(Enumerable.Range(0, count).Select(i => pool[i % pool.Length]).OrderBy(hero => hero.Role?.Row));
    }

    private static UnitDataBase FindDesign(string ship)
    {
        static bool Same(string a, string b) => a.Replace(" ", "").Equals(b.Replace(" ", ""), StringComparison.OrdinalIgnoreCase);

        List<UnitDataBase> all = [.. HeroStorage.Instance.Items, .. MobStorage.Instance.Items, .. DestroyerStorage.Instance.Items];
        UnitDataBase? design = int.TryParse(ship, out int id)
            ? all.Find(data => data.Id == id)
            : all.Find(data => Same(data.InternalName, ship)) ?? all.Find(data => Same(GetEnglishName(data), ship));
        return design ?? throw new FormatException($"There is no ship \"{ship}\"; give its English name or its design id");
    }

    private static string GetEnglishName(UnitDataBase data) => data switch
    {
        HeroData => TextStorage.Heroes.Item(Language.English, data.Id).Name,
        MobData => TextStorage.Mobs.Item(Language.English, data.Id).Name,
        _ => data.InternalName,
    };

    /// <summary>Every ship gets one star and modules of its level, so that fleets of equal levels are equally strong.</summary>
    private static IUnitInstance CreateShip(UnitDataBase design, int level)
    {
        // A destroyer's record fixes its level.
        if (DestroyerInstance.Create(design.Id) is { } destroyer)
            return destroyer;

        IUnitInstance ship = UnitInstanceBase.Create(UnitInfo.Create(design.Id, level, rank: 1, moduleLevel: level, moduleRank: 1))!;
        ship.Rank = 1;
        return ship;
    }
}
