/*
 * Reads a save embedded as Base64 text with the present PlayerData, so that a change to the saved
 * form which breaks older saves is noticed.
 */
namespace Tests;

public sealed class OldSaveTests : PlayerTest
{
    [Test]
    public void AnOldSaveStillReads()
    {
        using var file = new StreamReader(typeof(OldSaveTests).Assembly.GetManifestResourceStream("OldSave.txt")!);
        PlayerData old = Rududa.Deserialize<PlayerData>(Convert.FromBase64String(file.ReadToEnd()))!;

        Assert.That(old is { Name: "Tallow", Level: 3, Experience: 50, VIPLevel: 1, VIPExperience: 20, InventoryCappedTs: 77,
            NicknameHistory: [_] });
        // The pattern demands exactly two heroes, whereas ".." lets any number of further upgrade
        // slots follow the first.
        Assert.That(
            old.HeroCollection is { Heroes: [{ Id: TestData.WINDLASS, Level: 3 }, _], UpgradeSlots: [{ HeroId: TestData.WINDLASS }, ..] });
        Assert.That((old.Inventory.GetCount(TestItems.GOLD), old.PlayerProfileStorage.CurrencyGoldEarnedAmount), Is.EqualTo((9, 9L)));
        Assert.That(old is { Crew.Members: [{ Level: 4 }, ..], DestroyerCollection.Count: 1, MUP_State.ResetCount: 2, Timers.Count: 2 });
    }
}
