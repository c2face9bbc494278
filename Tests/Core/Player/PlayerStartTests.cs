/*
 * Covers how a player's record begins, is saved and is read again, mostly by restarting the game
 * and comparing what comes back. The action given to Restart as `meanwhile` changes the files or
 * tables that the next start will find, which is how missing, damaged, locked and half-written
 * saves are made. A save is a pair: the record, and a signature under the same path with an "s" at
 * the end. The tests hold the game to losing no progress where a good copy exists and to telling
 * the player where one is lost.
 */
namespace Tests;

public sealed class PlayerStartTests : PlayerTest
{
    private static string SaveFile => DataSync.PlayerData!.FullDataPath;

    [Test]
    public void ANewPlayerIsReadyToFight()
    {
        // With the files gone, the start has to build a new record.
        Restart(meanwhile: () => Array.ForEach(Directory.GetFiles(App.savePath, "player_data_*"), File.Delete));

        Assert.That(Ships.GetHeroesForDeck(HeroDeckType.Campaign).Select(hero => hero.Id),
            Is.EqualTo(new[] { TestData.WINDLASS, TestData.PLUMBLINE }));
        Assert.That((Ships.Count, Inventory.GetResource(CurrencyType.Stamina)), Is.EqualTo((2, Me.MaxStamina)));
        // Compares references, not contents: there is one crew, and a change to it has to show in
        // the collection, the destroyer and the ship alike.
        Assert.That(Me.DestroyerCollection.Default!.Crew, Is.SameAs(Me.Crew).And.SameAs(Windlass.Crew));
        Assert.That((Me.AvatarData!.Id, Me.FrameData!.Id), Is.EqualTo((TestItems.FREE_AVATAR, TestItems.FREE_FRAME)));
        Assert.That(Windlass.MaxLevel, Is.EqualTo(Me.Level));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [Test]
    public void WhatAnOlderSaveLacksIsUnknownRatherThanZero()
    {
        // A fresh object stands in for an old save, since a field that the save lacks keeps the
        // value set at construction. With -1, "not known" can be told from a real zero.
        var record = new PlayerData();

        int[] unknown =
        [
            record.TimeZone, record.EquippedTitleId, record.TutorialVersion, record.InventoryCappedTs, record.TotalPayment,
            record.PurchaseCount,
            record.LastPurchaseTs, record.FlappyTries,
        ];
        Assert.That(unknown, Is.All.EqualTo(-1));
        Assert.That((record.Level, record.DayOfGame, record.CurrentMainMissionIndex), Is.EqualTo((1, 1, 1)));
        Assert.That((record.CurrentLocation, record.CurrentLocationParam), Is.EqualTo((GameState.Campaign_EpisodeMap, 1)));
    }

    [Test]
    public void TheRecordSurvivesARestart()
    {
        string firstName = Me.Name;
        Me.Name = "Tallow";
        // 350 points lead to level 3 with 50 left over, so the first two levels take 300 together.
        Me.AddExperience(350);
        Windlass.AddExperience(1000);
        Give(TestItems.CAPPED, 7);
        // Comparing the bytes catches a change in any saved field of the ships, without naming the
        // fields.
        byte[] before = Rududa.Serialize(Ships);

        Restart();

        Assert.That((Me.Name, Me.Level, Me.Experience, Inventory.GetCount(TestItems.CAPPED)), Is.EqualTo(("Tallow", 3, 50, 7)));
        Assert.That(Me.NicknameHistory, Is.EqualTo(new[] { firstName }));
        Assert.That(Rududa.Serialize(Ships), Is.EqualTo(before));
        // The link to the shared crew has to be made again after loading, or the ship would work
        // with a crew of its own.
        Assert.That(Windlass.Crew, Is.SameAs(Me.Crew));
    }

    [Test]
    public void ChangesAreSavedWithoutBeingAsked()
    {
        Give(TestItems.GOLD, 5);
        // Nothing here asks for a save; the wait is just one second longer than the game's own
        // delay.
        Seconds(DataSync.SaveDelay + 1);

        Assert.That(Rududa.Deserialize<PlayerData>(File.ReadAllBytes(SaveFile))!.Inventory.GetCount(TestItems.GOLD), Is.EqualTo(5));
    }

    [TestCase(true, TestName = "a hero table that fails to load costs no ship")]
    [TestCase(false, TestName = "an empty hero table costs no ship")]
    public void BrokenHeroTable(bool isMissing)
    {
        // Puts a ship in the arena deck, so that the end of the test can show that its place was
        // kept as well as the ship.
        Ships.ArenaDeck.Add(TestData.PLUMBLINE);

        // The table is either destroyed or replaced by an empty one. The start has to fail rather
        // than go on, since a record loaded without known ships might be saved without them.
        Assert.That(Restart(meanwhile: isMissing ? () => EngineObject.DestroyNow(HeroStorage.Instance) : () => new HeroStorage().Install()),
            Is.False);
        Assert.That(TakeLogged(LogKind.Error), Has.Some.Contains("table of ships"));

        // An ordinary restart has its table again, and the record is as it was.
        Assert.That(Restart(), Is.True);
        Assert.That(Ships.Count, Is.EqualTo(2));
        Assert.That(Ships.ArenaDeck[0], Is.EqualTo(TestData.PLUMBLINE));
    }

    [TestCase(true, TestName = "a changed letter makes a save worthless")]
    [TestCase(false, TestName = "so does a cut")]
    public void ADamagedSaveIsKeptAsideAndTold(bool isWhole)
    {
        Me.Name = "Tallow";
        DataSync.LocalSaveAll();
        // The path is taken now, because the current record may be another one by the time the
        // file is overwritten.
        string file = SaveFile;
        byte[] bytes = File.ReadAllBytes(file);
        // Finds the name in the file as UTF-16 and flips the lowest bit of its first byte, so that
        // "T" (0x54) becomes "U" (0x55). Length and layout stay valid, and only the signature can
        // tell.
        bytes[bytes.AsSpan().IndexOf(System.Text.Encoding.Unicode.GetBytes("Tallow"))] ^= 1;

        Restart(meanwhile: () => File.WriteAllBytes(file, isWhole ? bytes : bytes[..40]));

        Assert.That(Me.Name, Is.Not.EqualTo("Tallow"));
        // Exactly one file is set aside, and the record knows its path.
        Assert.That(Directory.GetFiles(App.savePath, "*.damaged-*"), Is.EqualTo(new[] { DataSync.PlayerData!.LostSave }));

        // The loss is told at one start only.
        Restart();
        Assert.That(DataSync.PlayerData!.LostSave, Is.Null);
    }

    [TestCase(1, ExpectedResult = 5, TestName = "a kill after the new signature was written keeps the old save")]
    [TestCase(2, ExpectedResult = 7, TestName = "a kill between the two renames keeps the new save")]
    [TestCase(3, ExpectedResult = 7, TestName = "so does one after both")]
    public int GoldAfterAKillInASave(int steps)
    {
        string file = SaveFile, signature = file + "s";
        Give(TestItems.GOLD, 5);
        DataSync.LocalSaveAll();
        // These are the record and signature with 5 gold, kept to put back later; the restart
        // itself saves the 7.
        byte[] record = File.ReadAllBytes(file);
        byte[] signed = File.ReadAllBytes(signature);
        Give(TestItems.GOLD, 2);

        Restart(meanwhile: () =>
        {
            // Rebuilds the disk as a kill would leave it, going backwards from a finished save.
            // After step 1 the old pair stands and the new signature waits as ".new", so 5 is
            // right. After step 2 the new record is in place but its signature is still waiting,
            // so the game has to accept that one and give 7. After step 3 nothing is undone.
            if (steps < 3)
            {
                File.Move(signature, signature + ".new");
                File.WriteAllBytes(signature, signed);
            }

            if (steps < 2)
                File.WriteAllBytes(file, record);
        });

        Assert.That(DataSync.PlayerData!.LostSave, Is.Null);
        return Inventory.GetCount(TestItems.GOLD);
    }

    [Test]
    public void ASaveThatWontOpenIsNotOverwritten()
    {
        Give(TestItems.GOLD, 5);
        DataSync.LocalSaveAll();
        string file = SaveFile;
        byte[] before = File.ReadAllBytes(SaveFile);

        // The file is held without sharing only during the restart. It is free again before the
        // save below, which would otherwise have no chance to replace it.
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Restart();
        Give(TestItems.ORE);
        DataSync.LocalSaveAll();

        // The unread save has to lie beside the new one, byte for byte.
        Assert.That(File.ReadAllBytes(file + ".old"), Is.EqualTo(before));
    }
}
