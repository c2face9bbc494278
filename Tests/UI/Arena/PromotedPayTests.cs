namespace Tests;

public sealed class PromotedPayTests : UITest
{
    private static int SilverId => CurrencyStorage.Const.SilverId;

    [SetUp]
    public void BeginPromotion()
    {
        PlayerStart.Begin();
        SampleEvents.Run(""", "battle_silver_boost":"50" """, EventActivity.Promotion).Type = EventType.Promotion;
    }

    [Test]
    public void TheCrusadePromisesWhatItPays()
    {
        CrusadeBase crusade = SampleModes.Crusade();
        Assert.That(Promise<CrusadeBriefingWindow>(), Is.EqualTo(crusade.GetCurrentStageReward().GetSilver()));
    }

    [Test]
    public void TheArenaPromisesWhatItPays()
    {
        ArenaState arena = SampleModes.Arena();
        var step = new BattleReward();
        step.AddItems(arena.GetCurrentNextStreakReward(ArenaStateObserverTask.ArenaInfo!.StreakLength, out _)!.RollDrop());
        Assert.That(Promise<ArenaWindow>(), Is.EqualTo(step.GetSilver()));
    }

    [TestCase(false)]
    [TestCase(true, TestName = "also where it can be raided")]
    public void AChallengePromisesWhatItPays(bool isMastered)
    {
        ChallengeData challenge = Challenge.Storage.List.First(challenge => challenge.Mode != ChallengeData.EMode.ShipGraveyard);
        ChallengeDifficulty difficulty = Challenge.Difficults[0];
        if (isMastered)
            Challenge.Instance.GetProgress(challenge.Id)!.OnDifficultComplete(difficulty, BattleResult.MaxStars);
        var context = BriefingWindow.Context.CreateChallenge(challenge, difficulty);
        Assert.That(
            Promise<BriefingWindow>(window => window.CurrentContext = context),
            Is.EqualTo(Challenge.GetReward(challenge.GetDescription(difficulty), raid: isMastered)!.GetSilver()));
    }

    private static int Promise<T>(Action<T>? prepare = null) where T : Window
    {
        WindowStack.Create().Push(prepare);
        Until(UI.GetWindow<T>().IsActive);
        ItemWidget silver = UI.GetWindow<T>().All<ItemWidget>().Single(card => card.obj.active && card.ItemPack?.Id == SilverId);
        return int.Parse(silver.CountLabel!.text.Replace(" ", ""), System.Globalization.CultureInfo.InvariantCulture);
    }
}
