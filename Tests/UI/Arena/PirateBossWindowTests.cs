namespace Tests;

public sealed class PirateBossWindowTests : BattleWindowTest
{
    [TestCase("Typical", true, false, ExpectedResult = "Fight · 2 left")]
    [TestCase("TryForSale", true, true, ExpectedResult = "Fight · 0 left")]
    [TestCase("NoTries", false, false, ExpectedResult = "Fight · 0 left")]
    public string TheButtonHasThreeLooks(string sample, bool isEnabled, bool isForSale)
    {
        var window = (PirateBossWindow)Open("PirateBossWindow:" + sample);
        Assert.That(window.CurrentState, Is.Not.Null);
        Assert.That(Part<UIButton2>("PirateBossWindow.m_battleButton").isEnabled, Is.EqualTo(isEnabled));
        Assert.That(IsShown("PirateBossWindow.m_battlePurchasetate"), Is.EqualTo(isForSale));
        return Part<UILabel>("PirateBossWindow.m_triesLeft").text;
    }

    [TestCase(7, 0, ExpectedResult = 14)]
    [TestCase(7, 6, ExpectedResult = 100)]
    [TestCase(3, 1, ExpectedResult = 66)]
    public int TheShareOfTheEventIsRoundedDown(int days, int left) => PirateBossWindow.GetPercentLeft(days, left);
}
