/*
 * Checks visual helpers by the numbers they produce: texture areas, layer positions, material
 * values, draw order and line points. Each test builds the smallest markup that shows the effect,
 * lets some frames or seconds pass where the helper works over time, and reads the result from the
 * component or its material. The last test needs no window and looks up an atlas in a container
 * made from records.
 */
namespace Tests;

/// <summary>What finds, moves, masks and clips pictures.</summary>
public sealed class DecorTests : UITest
{
    /// <summary>
    /// Tiles measure 0.2, so the sheet is five by five, counted from the top left. Frame 7 is
    /// column 2 of row 1: left 0.4, bottom 1 - 2 * 0.2 = 0.6. The last, frame 24, lies at 0.8 and
    /// 0.
    /// </summary>
    [TestCase("", 1.01f, 0, 0.6f, TestName = "a sheet starts again after its last frame")]
    [TestCase("m_loop='false'", 1.01f, 0.8f, 0, TestName = "or stays on it")]
    [TestCase("m_autoplay='false' m_startFrame='7'", 0.5f, 0.4f, 0.6f, TestName = "or waits on its first")]
    public void ASheetShowsOneTile(string attributes, float seconds, float left, float bottom)
    {
        Show($"<picture name='sheet' is='TileAnimation' size='100' off='true' {attributes}/>");
        // The sheet is built switched off and activated here, so the measured time starts with its
        // activation.
        The<Transform>("sheet").obj.SetActive(true);
        Seconds(seconds);
        Rect uv = The<Picture>("sheet").uv;
        Assert.That((uv.xMin, uv.yMin, uv.width, uv.height), Is.EqualTo((left, bottom, 0.2f, 0.2f)).Within(1e-4));
    }

    [Test]
    public void LayersDriftAgainstThePointerByTheirFactorsFromWhereItWasWhenTheyAppeared()
    {
        // The pointer goes off centre and comes to rest before the layers exist; they must take
        // that place as their zero and not the middle of the screen.
        Stroke(new Vector2(1440, 540));
        Seconds(3);
        Show("""
            <box is="ParallaxWidget" free="true">
              <box name="near" is="ParallaxLayer" m_parallaxCoeff="40"/><box name="far" is="ParallaxLayer" m_parallaxCoeff="10"/>
            </box>
            """);
        Settle();
        Assert.That(The<Transform>("near").localPosition.x, Is.Zero.Within(0.2));

        Stroke(new Vector2(480, 540));
        Seconds(3);
        // The pointer went 960 to the left, and the layers moved right by 40 and 10, exactly their
        // factors.
        Assert.That((The<Transform>("near").localPosition.x, The<Transform>("far").localPosition.x), Is.EqualTo((40f, 10f)).Within(0.2));
    }

    [Test]
    public void AMeshAmongWidgetsIsDrawnBetweenThemAndKnowsItsPanelsClip()
    {
        Show("""
            <box size="400 200" cx="300" free="true">
              <Panel clipping="Soft" softness="20 0"/>
              <sprite name="below" sprite="kit/row" size="50"/>
              <mesh name="mesh" mesh="quad" shader="UI/Clipped Mesh" pos="100 -50 0" scale="300">
                <UIMeshRenderer/><MeshRendererClipping/></mesh>
              <sprite name="above" sprite="kit/row" size="50"/>
            </box>
            """);
        Frames(2);
        Material material = The<Renderer>("mesh").material!;
        // The values are relative to half the panel, 200 by 100: the position (100, -50) gives 0.5
        // and -0.5, and the scale of 300 gives 1.5 and 3.
        Assert.That((material.offset, material.scale), Is.EqualTo((new Vector2(0.5f, -0.5f), new Vector2(1.5f, 3))));
        // Half the width over its softness is 200 / 20 = 10; a softness of 0 gives 1000 instead of
        // a division by zero.
        Assert.That(material.GetVector("_ClipSharpness"), Is.EqualTo(new Vector4(10, 1000, 0, 0)));
        // Ordered and unique together demand strictly rising queues, so the mesh cannot share one
        // with either sprite.
        Assert.That((int[])[QueueOf("below"), material.renderQueue, QueueOf("above")], Is.Ordered.And.Unique);

        static int QueueOf(string name) => The<Widget>(name).drawCall!.renderQueue;
    }

    [Test]
    public void ATreeIsSwitchedOnOnlyWhileACameraSeesItsRenderer()
    {
        Show(
            "<box name='tree' id='tree'/><mesh name='mesh' mesh='quad' scale='100' pos='9000 0 0'><VisibilitySwitch root='#tree'/></mesh>");
        int activations = 0;
        The<VisibilitySwitch>("mesh").OnActivate = () => activations++;
        // The mesh starts far out, enters the view, moves a little within it and leaves again.
        IEnumerable<bool> states = ((float[])[9000, 0, 10, 9000]).Select(x =>
        {
            The<Transform>("mesh").localPosition = new Vector3(x, 0, 0);
            Frames(2);
            return The<Transform>("tree").obj.active;
        });
        // The states are computed lazily, while Join runs through them. The tuple is evaluated
        // from left to right, so activations is read after all four moves. The step from 0 to 10
        // adds no second activation.
        Assert.That((string.Join(' ', states), activations), Is.EqualTo(("False True True False", 1)));
    }

    [Test]
    public void EachRoundAvatarIsCutAroundItsOwnSprite()
    {
        Show("<sprite name='one' is='UICharacterAvatar' sprite='avatars_atlas/windlass' size='100'/>");
        UICharacterAvatar one = The<UICharacterAvatar>("one");
        // A clone starts with the same settings as its source, which is why a material shared by
        // both would show up here as a wrong centre.
        UICharacterAvatar other = EngineObject.Clone(one, one.transform.parent);
        other.spriteName = "avatars_atlas/plumbline";
        // A negative radius must reach the material as 0.
        other.mRadius = -5;
        Frames(2);
        // The centre passed to the shader is that of the sprite's area in the atlas, so it differs
        // from avatar to avatar.
        Assert.That((CentreOf(one), CentreOf(other)), Is.EqualTo((one.data!.area.center, other.data!.area.center)));
        Assert.That((one.material!.GetFloat("_radius") > 0, other.material!.GetFloat("_radius")), Is.EqualTo((true, 0f)));

        static Vector2 CentreOf(Widget avatar) => new(avatar.material!.GetFloat("_centerX"), avatar.material.GetFloat("_centerY"));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ALinesPointLiesOnItsTargetInEitherSpace(bool inWorld)
    {
        // The line is shifted and scaled by 2, so its local coordinates differ from world ones and
        // a mix-up of the two cannot go unnoticed.
        Show("<box name='line' is='LineRendererFx' cx='-200' scale='2'/><box name='target' cx='300' cy='100'/>");
        LineRendererFx line = The<LineRendererFx>("line");
        line.LineRenderer.count = 2;
        line.UseWorldSpace = inWorld;
        line.SetPosition(1, The<Transform>("target"));
        Vector3 point = line.LineRenderer.GetPoint(1);
        // In local mode the stored point is turned into world space first; the distance to the
        // target is then comparable in both modes.
        Assert.That(((inWorld ? point : line.transform.PointToWorld(point)) - The<Transform>("target").position).length,
            Is.Zero.Within(1e-3));
    }

    [Test]
    public void TheSafeAreaFollowsTheScreenAndSaysSoOnce()
    {
        Show("<box name='area' is='SafeArea'/>");
        int fits = 0;
        // The handler is attached after Show, so it counts the resize and not the first fit. Five
        // frames leave time for a wrongly repeated call.
        The<SafeArea>("area").OnUpdateTransform += () => fits++;
        Backend.window.Resize(2400, 1080);
        Frames(5);
        Assert.That((The<Widget>("area").localSize, fits), Is.EqualTo((new Vector2(2400, 1080), 1)));
    }

    [Test]
    public void AnAtlasNameLeadsToItsLastEntryThatHasAnAtlas()
    {
        // Three entries share one name. The last has an empty folder and is passed over, and of
        // the two others the later one, "kit", wins over "icons".
        UIResourcesContainer container = Records.Make<UIResourcesContainer>(new
        {
            m_atlases = new[] { ("Pictures", "icons"), ("Pictures", "kit"), ("Pictures", "") }
                .Select(entry => Records.Make<AtlasSetting>(new { m_name = entry.Item1, m_targetFolder = entry.Item2 })),
        });
        Assert.That(container.GetAtlasByName("Pictures"), Is.Not.Null.And.SameAs(Atlas.Named("kit")));
    }
}
