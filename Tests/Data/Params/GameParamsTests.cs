/*
 * Checks that game parameters loaded from bytes replace the ones in force, and that expression
 * constants are looked up by mode and name.
 */
namespace Tests;

public sealed class GameParamsTests : EngineTest
{
    [Test]
    public void AByteImageComesIntoForceAndItsVipTableIsReadBackwards()
    {
        // The table leads from experience to VIP level, but GetExpForVIPLevel asks the other way
        // round: level 2 gives 300.
        GameParamsStorage source = Records.Make<GameParamsStorage>(
            new { m_player = new { m_expToVIPLevel = Records.Table((100, 1), (300, 2)) } });
        GameParamsStorage.LoadFromBytes(Rududa.Serialize(source));

        Assert.That(GameParamsStorage.Player.GetExpForVIPLevel(2), Is.EqualTo(300));
        Assert.That(() => GameParamsStorage.Player.GetExpForLevel(0), Throws.ArgumentException);
        Assert.That(GameParamsStorage.Instance.Items.Select(group => group.Name), Is.Ordered);
        // The loaded storage is held in a static property and would outlive the test, so it is
        // destroyed here.
        EngineObject.DestroyNow(GameParamsStorage.Instance);
    }

    [Test]
    public void ConstantsHaveAValuePerMode()
    {
        // Values belong to keys by position: "atk2" is second, so Titan has 4 for it. A mode
        // without an entry gives false and 0 instead of an exception.
        ExpressionParams constants = Records.Make<ExpressionParams>(new
        {
            m_keys = new[] { "atk", "atk2" },
            m_modes = new[] { new { m_mode = ExpressionParams.Mode.Titan, m_values = new[] { 3f, 4f } } },
        });
        Assert.That((constants.TryGet(ExpressionParams.Mode.Titan, "atk2", out float value), value), Is.EqualTo((true, 4f)));
        Assert.That((constants.TryGet(ExpressionParams.Mode.Normal, "atk2", out value), value), Is.EqualTo((false, 0f)));
        Assert.That(constants.ReplaceAll("atk*atk2"), Is.EqualTo("1*12"));
    }
}
