/*
 * Opens the ship_collected scene, gives its test component a ship id and waits until the window
 * has its hero; an id without a hero must bring up TestData.WINDLASS at level 1.
 */
namespace Tests;

public sealed class ShipCollectedSceneTests : EngineTest
{
    /// <summary>
    /// Both flags are static, so a value left at true would carry over into later tests.
    /// </summary>
    [TearDown]
    public void LeaveTestSceneMode() => UICore.ShipCollectedFxTest = ShipCollectedWindow.TestSceneMode = false;

    [Test]
    public void TheWindowGetsTheChosenShipOrElseTheDefaultOne([Values] bool exists)
    {
        GameContent.Load();
        int other = HeroStorage.Instance.Items.First(hero => hero.Id != TestData.WINDLASS).Id;
        Scenes.OpenNow("ship_collected");
        All<ShipCollectedFxTest>().Single().ShipId = exists ? other : 1;

        Until(() => All<ShipCollectedWindow>().Any(window => window.HeroInstance != null));

        HeroInstance shown = ((ShipCollectedWindow)All<Window>().Single()).HeroInstance!;
        Assert.That((shown.Id, shown.Level, ShipCollectedWindow.TestSceneMode), Is.EqualTo((exists ? other : TestData.WINDLASS, 1, true)));
    }

    private static List<T> All<T>() where T : Component
    {
        List<T> found = [];
        SceneObject.FindAll(found);
        return found;
    }
}
