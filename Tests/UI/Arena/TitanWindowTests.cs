namespace Tests;

public sealed class TitanWindowTests : GameTest
{
    [Test]
    public void ThePageFillsWithTheAnswer()
    {
        Me.Level = GameParamsStorage.Player.TitanPlayerLevel;
        TitanStateObserverTask.TitanInfo = null;
        WindowStack.Create().Push<TitanWindow>();
        Until(() => TitanStateObserverTask.IsValidData);
        Settle();

        // The one for a season, the other between two.
        string[] panels = ["m_battlePanel", "m_inactivePanel"];
        Assert.That(UI.GetWindow<TitanWindow>().All<Transform>(inactive: true)
            .Count(part => panels.Contains(part.name) && part.obj.activeSelf), Is.EqualTo(1));
    }
}
