/*
 * Holds the parts of a story frame that start out invisible and come in by alpha fades.
 * ComicsFrame calls Activate when a part's turn comes and Reset before the page is read again; the
 * delays here run in routines of their own and don't lengthen the part's TTR.
 */
using System.Collections;

namespace Game.UI;

/// <summary>A picture that fades in.</summary>
public sealed class ComicsSimpleFrame : ComicsFramePart
{
    [Serialize] private float _showTime = 0.2f;
    [Serialize] private float _delay;

    public override void Activate() => StartRoutine(Appear());

    public override void Reset()
    {
        // Comes first, or a fade still waiting for its delay would show the picture too early in
        // the next reading.
        StopRoutines();
        Alpha = 0;
    }

    private IEnumerator Appear()
    {
        yield return Wait.Seconds(_delay);
        TweenAlpha.Begin(obj, _showTime, 1);
    }
}

/// <summary>What somebody says.</summary>
public sealed class ComicsLine : ComicsFramePart
{
    private const float SHOW_TIME = 0.2f;

    public override void Activate() => TweenAlpha.Begin(obj, SHOW_TIME, 1);

    public override void Reset() => Alpha = 0;
}

/// <summary>A picture that flashes a few times, and then stays or goes.</summary>
public sealed class ComicsBlinkingFrame : ComicsFramePart
{
    [Serialize] private float _delay;
    [Serialize] private float _showTime = 0.2f;
    [Serialize] private float _hideTime = 0.2f;
    [Serialize] private float _darkTime = 0.2f;
    [Serialize] private float _lightTime = 0.2f;
    [Serialize] private uint _blinkCount = 1;
    [Serialize] private bool _dark;
    [Serialize] private float _alphaTarget = 1;

    public override void Activate() => StartRoutine(Blink());

    public override void Reset()
    {
        StopRoutines();
        Alpha = 0;
    }

    private IEnumerator Blink()
    {
        yield return Wait.Seconds(_delay);
        for (uint left = _blinkCount; left > 0; left--)
        {
            TweenAlpha.Begin(obj, _showTime, _alphaTarget);
            // Counts from the start of the fade, not its end: at 0.2 for both times the picture
            // dims as soon as it is fully lit.
            yield return Wait.Seconds(_lightTime);
            TweenAlpha.Begin(obj, _hideTime, 0);
            yield return Wait.Seconds(_darkTime);
        }

        // With a _blinkCount of 0 this is the only fade, so the picture just appears, or stays
        // hidden if _dark is set.
        if (!_dark)
            TweenAlpha.Begin(obj, _showTime, _alphaTarget);
    }
}
