namespace Game.UI;

/// <summary>How a frame of a story enters its page.</summary>
public enum ShowType
{
    FromAlpha = 0,
    FromLeft = 1,
    FromRight = 2,
    FromUp = 3,
    FromDown = 4,
}

/// <summary>One picture of a page. Its parts come to life one after the other.</summary>
public sealed class ComicsFrame : Form
{
    [Serialize] private float _ttr = 1;
    [Serialize] private List<ComicsFramePart> _frameParts = [];
    [Serialize] private ShowType _showType = ShowType.FromAlpha;
    [Serialize] private float _showDistance;
    [Serialize] private float _showDuration = 0.2f;

    private int currentFramePart = -1;

    public ShowType ShowType => _showType;
    public float ShowDistance => _showDistance;
    public float ShowDuration => _showDuration;
    public float TTR => currentFramePart == -1 ? _ttr : _frameParts[currentFramePart].TTR;
    public bool Completed => _frameParts.Count == currentFramePart + 1;

    public void Next() => _frameParts[++currentFramePart].Activate();

    public void Reset()
    {
        currentFramePart = -1;
        _frameParts.ForEach(part => part.Reset());
    }
}
