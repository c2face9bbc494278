namespace Game.UI;

/// <summary>What the deck window shows of the enemy: up to four ships by place, or one boss with its abilities.</summary>
/// <param name="Power">Null where <paramref name="PowerText"/> is no number.</param>
public sealed record EnemySide(IReadOnlyList<IUnitInstance?> Ships, long? Power, string PowerText)
{
    public const string POWER_100K = "100K";
    public const string POWER_10M = "10M";
    public const string POWER_100M = "100M";

    public static readonly EnemySide None = new([], null, "");

    public IUnitInstance? Boss { get; private init; }
    public IReadOnlyList<ModuleType> BossModules { get; init; } = [ModuleType.Active, ModuleType.Passive];

    public static EnemySide Of(ArmyInfo? army) => army is null
        ? None
        : Of([.. army.Units.Select(unit => MobData.Exist(unit.Id) ? MobInstance.Create(unit) : null)]);

    public static EnemySide Of(HeroInstanceDeck? deck) => deck is null
        ? None
        : Of([.. Enumerable.Range(0, deck.Size).Select(place => deck.IsEmpty(place) ? null : deck[place])]);

    /// <summary>Decks come from the server: ships that this game doesn't know leave their places empty.</summary>
    private static EnemySide Of(IReadOnlyList<IUnitInstance?> ships)
    {
        long power = HeroPower.GetShown(ships);
        return new EnemySide([.. ships.Take(Player.MaxUnits).Select(ship => ship?.BaseData is null ? null : ship)], power,
            Figures.Grouped(power));
    }

    public static EnemySide OfBoss(IUnitInstance? boss, string powerText) => boss is null ? None : new([], null, powerText) { Boss = boss };

    /// <summary>A boss whose strength the server decides, as a ship to look at.</summary>
    public static EnemySide OfTitan(int mobId) =>
        OfBoss(MobInstance.Create(mobId, 1, 1, 1, new ProtectionModule(MobStorage.Const.ProtectionModuleId, null), null), POWER_100M);
}
