/*
 * Times the power formula in bulk and one parameter lookup, on small tables installed for the
 * purpose. Run installs them before it creates the ship and the module, and drops them at the end
 * because they are global.
 */
namespace Bench;

public sealed class UnitArithmeticBench : IBenchmark
{
    private const int GENERATOR_CALLS = 217_000;

    private float m_sum;

    public string Name => "Units: parameters and power";

    public void Run(Report report)
    {
        new HeroStorage().Install();
        new ProtectionModuleStorage().Install(new ProtectionModuleData());
        new GameParamsStorage().Install();
        var ship = new HeroData();
        var module = new ProtectionModule(ModuleStorage.INVALID_ID, null, 50, 9);

        report.Measure("217,000 powers, as the fleet generator asks for them", SumPowers, "50 ms, 0 B");
        report.Measure("a parameter with all three upgrades", () => m_sum += ship.GetParam(UnitParam.MaxHealth, 0, 50, 4, 7, 5, 2, module),
            "0.5 µs, 0 B");

        // The packed tables return for the benchmarks that follow.
        EngineObject.DestroyNow(HeroStorage.Instance);
        EngineObject.DestroyNow(ProtectionModuleStorage.Instance);
        EngineObject.DestroyNow(GameParamsStorage.Instance);
    }

    private void SumPowers()
    {
        // The remainders have different periods, so the arguments keep changing. A combination
        // returns after 29,100 calls, the least common multiple of 100, 5, 97 and 15, so the loop
        // runs through all of them more than seven times.
        for (int i = 0; i < GENERATOR_CALLS; i++)
            m_sum += UnitDataBase.GetPower(1 + i % 100, 1 + i % 5, -1, 0, 0, 0, new(1 + i % 97, 1 + i % 15));
    }
}
