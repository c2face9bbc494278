/*
 * Runs the battle command as from the command line, with its output caught in a string, and checks
 * that a seed fixes the whole course of a battle, that drawn fleets are evenly matched, and how
 * fleets written as text are parsed. Run sets the switches and returns the printed story; Hash
 * cuts out its closing hash, so two battles can be compared by one short text.
 */
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

public sealed class BattleCommandTests : BattleTest
{
    private const string FLEET = "Tank@20,Striker@20,Bomber@20,Healer@20";
    private const string WAVES = "1001,1001/Chainer,Stunner/Hydra@1";

    [Test]
    public void ASeedRepeatsABattleOfThreeWaves()
    {
        string story = Run(FLEET, WAVES, "--seed", "1");

        Assert.That(story,
            Does.Contain("wave 3 ends: Victory").And.Contain(" casts ").And.Contain(" is destroyed by ").And.Match(@"hash \w{16}\n$"));
        // Another seed runs in between, so the repeat of seed 1 also shows that no state from an
        // earlier battle leaks into the next.
        Assert.That(Hash(Run(FLEET, WAVES, "--seed", "2")), Is.Not.EqualTo(Hash(story)));
        Assert.That(Run(FLEET, WAVES, "--seed", "1"), Is.EqualTo(story));
    }

    [Test]
    public void AChangedFormulaChangesTheBattleOfTheSameSeed()
    {
        string before = Run(FLEET, WAVES, "--seed", "1");
        HeroData striker = HeroStorage.Instance.Items.Single(hero => hero.InternalName == "Striker");

        // The change is made to the stored hero itself, so the next Run draws on the new formula
        // with the same seed.
        Fill(striker.AutoAbility!.ActionSequences[0].Actions[0], new { m_expression = "[atk]*1.5" });

        Assert.That(Hash(Run(FLEET, WAVES, "--seed", "1")), Is.Not.EqualTo(Hash(before)));
    }

    [Test]
    public void DrawnFleetsFightWithoutFailuresAndBothSidesWin()
    {
        string sheet = Run("--seed", "1", "--repeat", "60");
        // The pattern allows 20 to 49 wins in 60 battles, which leaves the defender at least 11.
        Assert.That(sheet, Does.Match(@"attacker won [2-4]\d ").And.Contain("time-outs: 0, failed abilities: 0"));
    }

    [Test]
    public void AFleetIsReadPlaceByPlace()
    {
        // Names are read without regard to case or spaces, an empty place stays empty, and a star
        // puts some ship there. Without an @ the level is 10.
        var setup = BattleSetup.Parse($"tank@20, {TestData.PLUMBLINE},,*", "Dummy/,Hydra");

        Assert.That(Player.Positions.Select(position => setup.Aggressors[0].GetUnit(position)?.Level),
            Is.EqualTo(new int?[] { 20, 10, null, 10 }));
        Assert.That(setup.Defenders[1].GetUnit(BattlePos.Left)!.Data.Id, Is.EqualTo(HYDRA));
    }

    /// <summary>
    /// The message counts teams from 1, so the empty one behind the slash is number 2.
    /// </summary>
    [TestCase("Tonk", "no ship \"Tonk\"")]
    [TestCase("Tank@high", "needs a level")]
    [TestCase("Tank,Tank,Tank,Tank,Tank", "5 places")]
    [TestCase("Tank/", "Agressor 2 has no ships")]
    public void ABadFleetIsNamed(string fleet, string message) =>
        Assert.That(() => BattleSetup.Parse(fleet, "Dummy"), Throws.TypeOf<FormatException>().With.Message.Contains(message));

    private static string Hash(string story) => story.Split("hash ")[1];

    private static string Run(params string[] arguments)
    {
        Switches.Set(["--battle", .. arguments, "--headless"]);
        var output = new StringWriter();
        // An exit code other than zero fails the test here, before its output is compared.
        Assert.That(BattleCommand.Run(output), Is.Zero);
        return output.ToString();
    }
}
