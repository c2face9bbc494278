/*
 * Swaps the setting of a running battle scene and checks which sky and light are in force. The
 * scene's own two are remembered first, so that the same objects can be recognised after a foreign
 * setting has come and gone.
 */
namespace Tests;

/// <summary>Missions in different places may share a scene.</summary>
public sealed class SettingTests : SceneTest
{
    private const int HOME = 1001, MOTH_COUNTRY = 1019;

    [Test]
    public void ASettingWithASkyTakesThePlaceOfTheScenesOwnUntilItGoes()
    {
        BattleScene scene = BattleScene.Instance!;
        SphereBackground ownSky = scene.Sphere!;
        SceneLighting ownLight = scene.Lighting!;

        scene.SetData(BattleSceneData.Get(MOTH_COUNTRY)!);
        Frames(2);
        Assert.That((scene.Sphere == ownSky, ownSky.obj.active, SceneLighting.CurrentInstance == ownLight),
            Is.EqualTo((false, false, false)));

        // Home brings no sky of its own, so the scene's must be active again.
        scene.SetData(BattleSceneData.Get(HOME)!);
        Frames(2);
        Assert.That((scene.Sphere == ownSky, ownSky.obj.active, SceneLighting.CurrentInstance == ownLight), Is.EqualTo((true, true, true)));
    }
}
