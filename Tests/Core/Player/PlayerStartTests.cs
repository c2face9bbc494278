namespace Tests;

public sealed class PlayerStartTests : PlayerTest
{
    private static string SaveFile => DataSync.PlayerData!.FullDataPath;

    [Test]
    public void ANewPlayerIsReadyToFight()
    {
        Restart(meanwhile: () => File.Delete(Path.Combine(App.savePath, PlayerStart.FILE_NAME)));

        Assert.That(Ships.GetHeroesForDeck(HeroDeckType.Campaign).Select(hero => hero.Id),
            Is.EqualTo(new[] { TestData.WINDLASS, TestData.PLUMBLINE }));
        Assert.That(Inventory.GetResource(CurrencyType.Stamina), Is.GreaterThan(100));
        Assert.That(Me.DestroyerCollection.Default!.Crew, Is.SameAs(Me.Crew).And.SameAs(Windlass.Crew));
        Assert.That((Me.AvatarData!.Id, Me.FrameData!.Id), Is.EqualTo((TestItems.FREE_AVATAR, TestItems.FREE_FRAME)));
        Assert.That(Windlass.MaxLevel, Is.EqualTo(Me.Level));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [Test]
    public void TheRecordSurvivesARestart()
    {
        string firstName = Me.Name;
        Me.Name = "Tallow";
        Me.AddExperience(350);
        Windlass.AddExperience(1000);
        Give(TestItems.CAPPED, 7);
        byte[] before = Rududa.Serialize(Ships);

        Restart();

        Assert.That((Me.Name, Me.Level, Me.Experience, Inventory.GetCount(TestItems.CAPPED)), Is.EqualTo(("Tallow", 3, 50, 7)));
        Assert.That(Me.NicknameHistory, Is.EqualTo(new[] { firstName }));
        Assert.That(Rududa.Serialize(Ships), Is.EqualTo(before));
        Assert.That(Windlass.Crew, Is.SameAs(Me.Crew));
    }

    [Test]
    public void ChangesAreSavedWithoutBeingAsked()
    {
        Give(TestItems.GOLD, 5);
        Seconds(DataSync.SaveDelay + 1);

        Assert.That(Rududa.Deserialize<PlayerData>(File.ReadAllBytes(SaveFile))!.Inventory.GetCount(TestItems.GOLD), Is.EqualTo(5));
    }

    [TestCase(true, TestName = "a hero table that fails to load costs no ship")]
    [TestCase(false, TestName = "an empty hero table costs no ship")]
    public void BrokenHeroTable(bool isMissing)
    {
        Ships.ArenaDeck.Add(TestData.PLUMBLINE);

        Assert.That(Restart(meanwhile: isMissing ? () => EngineObject.DestroyNow(HeroStorage.Instance) : () => new HeroStorage().Install()),
            Is.False);
        Assert.That(TakeLogged(LogKind.Error), Has.Some.Contains("table of ships"));

        Assert.That(Restart(), Is.True);
        Assert.That(Ships.Count, Is.EqualTo(2));
        Assert.That(Ships.ArenaDeck[0], Is.EqualTo(TestData.PLUMBLINE));
    }

    [Test]
    public void ADamagedSaveIsKeptAsideAndTheLastGoodOneTakesOver()
    {
        Give(TestItems.GOLD, 5);
        Restart();
        string file = SaveFile;

        Restart(meanwhile: () => File.WriteAllBytes(file, File.ReadAllBytes(file)[..40]));

        Assert.That(Inventory.GetCount(TestItems.GOLD), Is.EqualTo(5));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("damaged"));
        Assert.That(Directory.GetFiles(App.savePath, "*.damaged-*"), Has.Length.EqualTo(1));
    }
}
