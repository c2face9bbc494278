/*
 * Adds HangarTest to a bare scene object and waits until HangarCore has a ship view.
 */
namespace Tests;

public sealed class HangarTestTests : UITest
{
    [Test]
    public void InAnEmptySceneItOpensTheHangarWithAShip()
    {
        new SceneObject("start").Add<HangarTest>();
        Until(() => HangarCore.Instance is { ShipView: not null });
    }
}
