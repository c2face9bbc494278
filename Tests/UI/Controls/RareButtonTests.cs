/*
 * Drives three kinds of button by strokes and scripted input and compares what they show and
 * report. In the two tests of animated buttons each animation ends at its own x, so the place
 * where the face rests tells which one ran last. They read it through After, which acts, waits
 * until the scene settles and returns the offset; the test of the image button reads the sprite's
 * name instead.
 */
namespace Tests;

/// <summary>The buttons that the kit has no element for.</summary>
public sealed class RareButtonTests : UITest
{
    private static readonly Vector2 s_middle = new(960, 540);

    [Test]
    public void ADuelButtonActsAtOnceAndOnlyItsOwnerTurnsIt()
    {
        Show("""
            <box name="duel" is="UIButtonDuel" size="200">
              <box name="face">
                <anim name="EVT_ST0 PRESS" time="0.1" x="1 2"/><anim name="EVT_ST0_RELEASE" time="0.1" x="2 3"/>
                <anim name="EVT_ST1_PRESS" time="0.1" x="11 12"/><anim name="EVT_ST1_RELEASE" time="0.1" x="12 13"/>
                <anim name="EVT_ST0_ST1_TURN" time="0.1" x="3 10"/><anim name="EVT_ST1_ST0_TURN" time="0.1" x="13 20"/>
              </box>
            </box>
            """);
        UIButtonDuel duel = The<UIButtonDuel>("duel");
        List<UIButtonDuel.State> acts = [];
        duel.onAction += () => acts.Add(duel.state);
        // The elements run in order on one button, so each look starts where the last one ended. A
        // stroke goes from 1 over 2 to 3, the turn from 3 to 10, the next stroke from 11 to 13.
        // Setting the state that it already has leaves 13, turning back ends at 20, and
        // setStateAndSample shows 11, where the press of ST_1 begins, instead of a turn's end.
        float[] looks =
        [
            After(() => { }),
            After(() => Stroke(s_middle)),
            After(() => duel.state = UIButtonDuel.State.ST_1),
            After(() => Stroke(s_middle)),
            After(() => duel.state = UIButtonDuel.State.ST_1),
            After(() => duel.state = UIButtonDuel.State.ST_0),
            After(() => duel.setStateAndSample(UIButtonDuel.State.ST_1)),
        ];
        Assert.That(looks, Is.EqualTo((float[])[1, 3, 10, 13, 13, 20, 11]).Within(0.01));
        // Two strokes make two entries, each with the state as it was during the stroke; setting
        // the state from outside adds none.
        Assert.That(acts, Is.EqualTo((UIButtonDuel.State[])[UIButtonDuel.State.ST_0, UIButtonDuel.State.ST_1]));
    }

    [Test]
    public void ATintedButtonGreysAndTakesNoPressWhileItIsDisabled()
    {
        Show("""
            <sprite name="button" is="UIButton" sprite="kit/row" size="200">
              <box name="face"><anim name="btn_press_play" time="0.1" x="0 5"/><anim name="btn_click_play" time="0.1" x="5 9"/></box>
            </sprite>
            """);
        UIButton button = The<UIButton>("button");
        Assert.That(After(() => Dev.Play("press button")), Is.EqualTo(5).Within(0.01));
        Assert.That(After(() => Dev.Play("release")), Is.EqualTo(9).Within(0.01));

        button.isEnabled = false;
        Settle();
        Assert.That((button.Color, UiCamera.HitAt(s_middle) == button.obj), Is.EqualTo((button.disabledColor, false)));
        button.isEnabled = true;
        Settle();
        Assert.That((button.Color, UiCamera.HitAt(s_middle) == button.obj), Is.EqualTo((Color.white, true)));
    }

    [TestCase(true, "up down up")]
    [TestCase(false, "off off off")]
    public void AnImageButtonSwapsItsSpriteUnlessItIsInactive(bool isActive, string sprites)
    {
        Show("""
            <sprite name="button" sprite="kit/row" size="200" fitCollider="true">
              <BoxCollider/><UIScaledImageButton _normalSprite="up" _activeSprite="down" _inactiveSprite="off"/>
            </sprite>
            """);
        The<UIScaledImageButton>("button").isActive = isActive;
        // Select is lazy: the lines are played only while string.Join walks the sequence, so a
        // second walk would play them again.
        IEnumerable<string> shown = ((string[])["move button", "press button", "release"]).Select(line =>
        {
            Play(line);
            return The<Sprite>("button").spriteName;
        });
        Assert.That(string.Join(' ', shown), Is.EqualTo(sprites));
    }

    /// <summary>Where the face has come to rest: each animation ends at a place of its own.</summary>
    private static float After(Action act)
    {
        act();
        Settle();
        return The<Widget>("face").offset.x;
    }
}
