namespace Tests;

public sealed class PlayerStartTests : PlayerTest
{
    private static string SaveFile => DataSync.PlayerData!.FullDataPath;

    [Test]
    public void ANewPlayerIsReadyToFight()
    {
        Restart(meanwhile: () => Array.ForEach(Directory.GetFiles(App.savePath, PlayerStart.FILE_NAME + "*"), File.Delete));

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

    [TestCase("", ExpectedResult = 7, TestName = "a flipped bit that reads well costs only the last save")]
    [TestCase("", ".previous", ExpectedResult = 5, TestName = "two damaged saves lead back to the last good start")]
    [TestCase("", ".previous", ".bak", ExpectedResult = 0, TestName = "with all saves damaged the game starts anew")]
    [TestCase(".sums", ExpectedResult = 9, TestName = "damaged checksums cost nothing")]
    public int GoldAfterDamageTo(params string[] endings)
    {
        Me.Name = "Tallow";
        Give(TestItems.GOLD, 5);
        Restart();
        Give(TestItems.GOLD, 2);
        DataSync.CommitAll();
        Give(TestItems.GOLD, 2);
        string file = SaveFile;

        Restart(meanwhile: () => Array.ForEach(endings, ending => FlipABit(file + ending)));

        string[] keptAside = Directory.GetFiles(App.savePath, "*.damaged-*");
        int gold = Inventory.GetCount(TestItems.GOLD);
        Assert.That(keptAside, Has.Length.EqualTo(endings.Count(ending => ending != ".sums")));
        Assert.That(DataSync.PlayerData!.Damage, Is.EqualTo(keptAside is [] ? null : new RecordDamage(keptAside.MinBy(name => name.Length)!, gold > 0)));

        Restart();
        Assert.That((DataSync.PlayerData.Damage, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo(((RecordDamage?)null, gold)));
        return gold;
    }

    [TestCase(true, ExpectedResult = 7, TestName = "a save without checksums is taken")]
    [TestCase(false, ExpectedResult = 5, TestName = "a save without checksums is refused when it is cut short")]
    public int GoldWithoutChecksums(bool isWhole)
    {
        Give(TestItems.GOLD, 5);
        DataSync.CommitAll();
        Give(TestItems.GOLD, 2);
        string file = SaveFile;

        Restart(meanwhile: () =>
        {
            File.Delete(file + ".sums");
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..(isWhole ? ^0 : 40)]);
        });
        return Inventory.GetCount(TestItems.GOLD);
    }

    [TestCase(false, TestName = "a kill between checksums and record leaves the old save good")]
    [TestCase(true, TestName = "a kill between the two renames leaves the old save good")]
    public void AKillInTheMiddleOfASave(bool isMovedAside)
    {
        Give(TestItems.GOLD, 5);
        DataSync.CommitAll();
        (string file, byte[] before) = (SaveFile, File.ReadAllBytes(SaveFile));
        Give(TestItems.GOLD, 2);

        Restart(meanwhile: isMovedAside ? () => File.Delete(file) : () => File.WriteAllBytes(file, before));

        Assert.That((DataSync.PlayerData!.Damage, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo(((RecordDamage?)null, 5)));
    }

    /// <summary>In a letter of the player's name, where there is one.</summary>
    private static void FlipABit(string file)
    {
        byte[] bytes = File.ReadAllBytes(file);
        bytes[Math.Max(0, bytes.AsSpan().IndexOf(System.Text.Encoding.Unicode.GetBytes("Tallow")))] ^= 1;
        File.WriteAllBytes(file, bytes);
    }
}
