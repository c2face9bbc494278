namespace Game.UI;

/// <summary>Something in a frame that appears or begins to move when its turn comes.</summary>
public abstract class ComicsFramePart : Form
{
    [Serialize] private float _ttr = 1;

    /// <summary>Seconds until the story goes on.</summary>
    public virtual float TTR => _ttr;

    public virtual void Reset() { }

    public abstract void Activate();
}
