/*
 * Turns the run's wave settings into enemy units in two steps. Generate chooses an algorithm for
 * each wave in turn, draws ids from the pools and describes them; CreateSide later brings such a
 * list to its power and sets it on the field. An index in a list is a place in battle, so order
 * matters throughout. Armies already drawn are remembered in the instance, so DestroyerState.Start
 * makes a new one for each run.
 */
using BossWaveType = Game.Data.DestroyerStorage.Constants.BossWaveType;
using WaveConfig = Game.Data.DestroyerStorage.Constants.WaveConfig;
using WaveType = Game.Data.DestroyerStorage.Constants.WaveType;

namespace Game.Modes;

/// <summary>Draws the enemies of one run. Each wave lists its units by place; the id -1 leaves a place empty.</summary>
public sealed class DestroyerLineups(DestroyerStorage.Constants run)
{
    private const int NOBODY = -1;

    private readonly List<int> m_takenArmyIds = [];

    /// <summary>A wave with its units at the power that it is to have in all.</summary>
    public static Player CreateSide(List<UnitInfo> units, int wave, int power)
    {
        // FindAll makes a new list but shares the unit objects, so what the generator does to them
        // shows in the loop below, which must come after it.
        HeroGenerator.GetHeroGenerator(GameParamsStorage.Player.MaxLevel)
            .GenerateTargetPower(units.FindAll(unit => unit.Id != NOBODY), power, allowExtraUpgradeLevel: true);
        var side = new Player($"Enemy:{wave}", BattleSide.Defender);
        foreach ((int place, UnitInfo unit) in units.Index())
        {
            // A skipped unit still uses up its index: [-1, a, b] fills places 1 and 2.
            if (unit.Id != NOBODY && MobInstance.Create(unit) is { } enemy)
                side.AddUnit(enemy, (BattlePos)place);
        }

        return side;
    }

    /// <summary>
    /// A wave that yields null is left out and the later ones move up, so the list may be shorter
    /// than WaveCount.
    /// </summary>
    public List<List<UnitInfo>> Generate() => [.. run.Waves.Take(run.WaveCount).Select(Generate).OfType<List<UnitInfo>>()];

    public List<UnitInfo>? Generate(WaveConfig wave)
    {
        WaveType type = wave.type;
        // Drawn once only: an empty pool, or a draw of this same type, ends in null below.
        if (type == WaveType.RandomAlgorithmFromPool)
            type = wave.algorithmsPool.Count > 0 ? wave.algorithmsPool[RandomStatic.Next(wave.algorithmsPool.Count)] : type;
        return type switch
        {
            WaveType.Common => MakeCommon(wave),
            WaveType.Boss => MakeBoss(wave),
            WaveType.RandomArmy => DrawArmy(),
            WaveType.PredefinedArmy => CopyArmy(wave.predefinedArmyId),
            WaveType.SameMobsDeck => MakeSameMobs(wave),
            WaveType.RandomAlgorithm => DrawAlgorithm(wave),
            _ => null,
        };
    }

    /// <summary>
    /// A count of 1 and a lucky draw give 2 advanced mobs and DeckSize - 2 plain ones. Plain mobs
    /// don't make up for an advanced pool that runs dry, so the wave is then smaller.
    /// </summary>
    public List<UnitInfo> GenerateCommonWave(WaveConfig config, int advancedMobsCount, float chance)
    {
        if (advancedMobsCount is < 0 or > HeroDeckBase.DeckSize)
            throw new ArgumentException("count of mobs cannot be less than 0 or more than deck size.", nameof(advancedMobsCount));

        // The draw comes first, and four leave no room for another.
        int advanced = advancedMobsCount + (RandomStatic.NextDouble() <= chance && advancedMobsCount < HeroDeckBase.DeckSize ? 1 : 0);
        List<int> ids = [];
        AddFromPool(ids, run.AdvancedMobsPool, advanced, config.excludedMobs);
        AddFromPool(ids, run.MobsPool, HeroDeckBase.DeckSize - advanced, config.excludedMobs);
        return Shuffle(ids);
    }

    private static List<UnitInfo> Shuffle(List<int> ids)
    {
        ids.Shuffle();
        return Describe(ids);
    }

    private static List<UnitInfo> Describe(List<int> ids) => ids.ConvertAll(id => UnitInfo.Create(id));

    /// <summary>
    /// Clones, because CreateSide has the units changed to reach its power, and the stored army
    /// must not change with them.
    /// </summary>
    private static List<UnitInfo>? CopyArmy(int id) =>
        ArmyData.Get(id)?.Armies.FirstOrDefault()?.Units.Select(unit => unit.Clone()).ToList();

    /// <summary>A pool that runs dry gives fewer.</summary>
    private static void AddFromPool(List<int> ids, IEnumerable<int> pool, int neededCount, List<int>? excluded) =>
        ids.AddRange(DestroyerState.Draw(pool.Where(id => excluded?.Contains(id) != true), neededCount));

    private List<UnitInfo> MakeCommon(WaveConfig wave) =>
        GenerateCommonWave(wave, run.AdvancedMobsCount, run.ChanceOfAdditionalAdvancedMob);

    private List<UnitInfo> MakeSameMobs(WaveConfig wave)
    {
        List<int> ids = [];
        if (RandomStatic.NextDouble() <= run.ChanceOfAdditionalAdvancedMobForSameMobsDeck)
            AddFromPool(ids, run.AdvancedMobsPoolForSameMobsDeck, 1, wave.excludedMobs);
        AddFromPool(ids, run.SameMobsPool, 1, wave.excludedMobs);
        // Repeats the last id: advanced A and mob S give A, S, S, S, and S alone gives four S.
        // With nothing drawn the list stays empty.
        while (ids.Count is > 0 and < HeroDeckBase.DeckSize)
            ids.Add(ids[^1]);
        return Shuffle(ids);
    }

    private List<UnitInfo> MakeBoss(WaveConfig wave)
    {
        var layouts = new WeightedRandomizer<BossWaveType>();
        layouts.Set(BossWaveType.OneBossTwoShips, run.BossDeck1Boss2ShipsWeight);
        layouts.Set(BossWaveType.TwoBosses, run.BossDeck2BossesWeight);
        layouts.Set(BossWaveType.FourShips, run.BossDeck4ShipsWeight);
        BossWaveType layout = layouts.Next();
        if (layout == BossWaveType.FourShips)
            return MakeCommon(wave);

        // Two bosses stand left and right; a single one stands in front of two ships.
        bool isPair = layout == BossWaveType.TwoBosses;
        // Not shuffled, as the order sets the places: a pair gives [-1, b, b], a single boss [b,
        // m, m].
        List<int> ids = isPair ? [NOBODY] : [];
        AddFromPool(ids, run.BossesPool, isPair ? 2 : 1, wave.excludedMobs);
        AddFromPool(ids, run.MobsPool, isPair ? 0 : 2, wave.excludedMobs);
        return Describe(ids);
    }

    /// <summary>No army comes twice in a run before all have come.</summary>
    private List<UnitInfo>? DrawArmy()
    {
        List<int> candidates = [.. run.ArmiesPool];
        // With 3 armies the first three draws differ; from the fourth on, each draw is from all 3.
        if (m_takenArmyIds.Count < candidates.Count)
            candidates.RemoveAll(m_takenArmyIds.Contains);
        if (candidates.Count == 0)
            return null;

        int id = candidates[RandomStatic.Next(0, candidates.Count)];
        m_takenArmyIds.Add(id);
        return CopyArmy(id);
    }

    private List<UnitInfo>? DrawAlgorithm(WaveConfig wave)
    {
        int common = run.CommonGenerateAlgorithmWeight, same = run.SameMobsGenerateAlgorithmWeight;
        // Weights 2, 1 and 1 give a draw from 0 up to 4: up to 2 is common, up to 3 same mobs,
        // above that an army. If all are 0, it is common.
        double draw = RandomStatic.NextDouble() * (common + same + run.PredefinedArmyGenerateAlgorithmWeight);
        return draw <= common ? MakeCommon(wave) : draw <= common + same ? MakeSameMobs(wave) : DrawArmy();
    }
}
