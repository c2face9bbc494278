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

    [Test]
    public void ThePortSaysThatHeSleepsOnlyWhenHisPageDoes()
    {
        Me.Level = GameParamsStorage.Player.TitanPlayerLevel;
        Enter(GameState.Lobby);
        Until(() => TitanStateObserverTask.IsValidData);
        Assert.That(TitanStateObserverTask.TitanInfo!.TitanDescription, Is.Null, "the server has still to learn his level");
        Assert.That(IsAsleep(), Is.False);

        int asked = TimeManager.CurrentTimeGMT0;
        DataSync.CommitAll();
        Until(() => TitanStateObserverTask.TitanInfo?.TitanDescription != null);
        Assert.That(TimeManager.CurrentTimeGMT0 - asked, Is.LessThan(30));
        Assert.That(IsAsleep(), Is.EqualTo(TitanStateObserverTask.TitanState == ServiceState.Inactive));

        static bool IsAsleep() => Dev.Find("LobbyWindow.m_titanClosed") is SceneObject { active: true };
    }

    [Test]
    public void ABoostThatFailsSaysSo()
    {
        SampleModes.Titan();
        GeneralData.Current.Titan.Buffs = [new() { Bonus = 10, Chance = 0, Price = new ResourcePrice(CurrencyType.Silver, 10) }];
        Inventory.AddResource(CurrencyType.Silver, 100, ignoreCap: true);
        WindowStack.Create().Push<TitanWindow>();
        Settle();

        // While the server is asked whether the season goes on, nothing is sold for it.
        TitanBattleInfo? known = TitanStateObserverTask.TitanInfo;
        int silver = Inventory.GetResource(CurrencyType.Silver);
        TitanStateObserverTask.TitanInfo = null;
        Play("click TitanWindow.m_buyBuffButton");
        Assert.That(Inventory.GetResource(CurrencyType.Silver), Is.EqualTo(silver));

        TitanStateObserverTask.TitanInfo = known;
        Play("click TitanWindow.m_buyBuffButton");
        Until(() => UI.GetWindow<MessageWindow>().IsActive());
        Assert.That(UI.GetWindow<MessageWindow>().MessageKey, Is.EqualTo("TitanWindow_BuffFailed"));
    }
}
