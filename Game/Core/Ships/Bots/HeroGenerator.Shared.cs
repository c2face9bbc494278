using System.Diagnostics;

namespace Game.Core;

public sealed partial class HeroGenerator
{
    private static readonly TimeSpan s_frameBudget = TimeSpan.FromMilliseconds(4);

    private static volatile Shared? s_shared;

    /// <summary>The generator whose units grow to the highest level of a hero ship.</summary>
    public static HeroGenerator Default => GetHeroGenerator(HeroStorage.Const.MaxLevel);

    public static HeroGenerator MobGenerator => Current.Mob;

    // After a table has been reloaded, everything is built again.
    private static Shared Current => s_shared is { } shared && shared.Revision == DesignData.Revision ? shared : s_shared = new Shared();

    public static HeroGenerator GetHeroGenerator(int maxLevel) => Current.Get(maxLevel);

    /// <summary>The start-up's routine: a frame's pause on either side of <see cref="InitAsync"/>.</summary>
    public static IEnumerator InitAsyncThread()
    {
        yield return null;
        yield return InitAsync();
        yield return null;
    }

    /// <summary>Builds all generators ahead of need, a few milliseconds per frame. Any that is asked for earlier is built then.</summary>
    public static IEnumerator InitAsync()
    {
        var frame = Stopwatch.StartNew();
        for (int maxLevel = 1; maxLevel <= HeroStorage.Const.MaxLevel; maxLevel++)
        {
            GetHeroGenerator(maxLevel);
            if (frame.Elapsed < s_frameBudget)
                continue;

            yield return null;
            frame.Restart();
        }

        _ = MobGenerator;
    }

    public static void InitSync() => Enumerators.Sync(InitAsync());

    /// <summary>One entry per unit; null where it is no hero ship.</summary>
    public static List<HeroInstance?> ConvertArmyToHeroes(ArmyInfo army) => [.. army.Units.Select(HeroInstance.Create)];

    /// <summary>
    /// Gives every unit a random ship: if possible one that the army lacks, and of those one that does not start above its rank.
    /// </summary>
    public static ArmyInfo FillArmy(ArmyInfo army)
    {
        List<HeroData> pool = Current.Pool;
        if (pool.Count == 0)
        {
            KzLog.Error("No ship is ready for matchmaking, so no fleet can be generated");
            return ArmyInfo.Create(army.Units);
        }

        foreach (UnitInfo unit in army.Units)
        {
            List<HeroData> unused = pool.FindAll(hero => army.Units.All(other => other.Id != hero.Id));
            List<HeroData> eligible = unused.FindAll(hero => hero.Rank <= unit.Rank);
            List<HeroData> choice = eligible.Count > 0 ? eligible : unused.Count > 0 ? unused : pool;
            unit.Id = choice[RandomStatic.Next(choice.Count)].Id;
        }

        return ArmyInfo.Create(army.Units);
    }

    /// <summary>The generators built so far. Two threads may build the same one; both results are equal, so either may stay.</summary>
    private sealed class Shared
    {
        private readonly HeroGenerator?[] m_heroGenerators = new HeroGenerator?[HeroStorage.Const.MaxLevel];
        private HeroGenerator? m_mobGenerator;

        public int Revision { get; } = DesignData.Revision;
        public List<HeroData> Pool { get; } = [.. HeroStorage.Instance.Items.Where(hero => hero.MatchmackingReady)];
        public HeroGenerator Mob => m_mobGenerator ??= new HeroGenerator(MobStorage.Const.MaxLevel);

        public HeroGenerator Get(int maxLevel)
        {
            maxLevel = Math.Clamp(maxLevel, 1, m_heroGenerators.Length);
            return m_heroGenerators[maxLevel - 1] ??= new HeroGenerator(maxLevel);
        }
    }
}
