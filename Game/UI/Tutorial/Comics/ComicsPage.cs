namespace Game.UI;

/// <summary>The frames that are seen together. They come one after the other.</summary>
public sealed class ComicsPage : Form
{
    [Serialize] private List<ComicsFrame> _frames = [];
    [Serialize] private float _startTTR;

    private int currentFrame = -1;

    /// <summary>Seconds to read what was shown last. Before the first frame: the wait for it.</summary>
    public float TTR => currentFrame == -1 ? _startTTR : _frames[currentFrame].TTR;

    public bool Completed => _frames.Count == currentFrame + 1 && (_frames.Count == 0 || _frames[currentFrame].Completed);

    public void Reset()
    {
        EndTweens();
        currentFrame = -1;
        foreach (ComicsFrame frame in _frames)
        {
            frame.Alpha = 0;
            frame.Reset();
        }
    }

    public void Next()
    {
        if (currentFrame >= 0 && !_frames[currentFrame].Completed)
            _frames[currentFrame].Next();
        else
            ShowNextFrame();
    }

    /// <summary>
    /// Whatever the story's end has cut off would go on when the page is read again: a slide from the wrong place, or the fade that takes
    /// the last page away.
    /// </summary>
    private void EndTweens()
    {
        foreach (Tweener tween in All<Tweener>(inactive: true).Where(tween => tween is { enabled: true, style: TweenStyle.Once }))
        {
            tween.enabled = false;
            tween.Sample(1, finished: true);
        }
    }

    private void ShowNextFrame()
    {
        ComicsFrame frame = _frames[++currentFrame];
        if (frame.ShowType == ShowType.FromAlpha)
        {
            TweenAlpha.Begin(frame.obj, frame.ShowDuration, 1);
            return;
        }

        frame.Alpha = 1;
        Vector3 place = frame.transform.localPosition;
        frame.transform.localPosition = place + DirectionOf(frame.ShowType) * frame.ShowDistance;
        TweenPosition.Begin(frame.obj, frame.ShowDuration, place);
    }

    private static Vector3 DirectionOf(ShowType type) => type switch
    {
        ShowType.FromLeft => Vector3.left,
        ShowType.FromRight => Vector3.right,
        ShowType.FromUp => Vector3.up,
        ShowType.FromDown => Vector3.down,
        _ => Vector3.zero,
    };
}
