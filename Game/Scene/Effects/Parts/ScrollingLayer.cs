namespace Game.Scene;

/// <summary>Moves what lies below it to the left without end: what has gone out on one side comes in again on the other.</summary>
public sealed class ScrollingLayer : Component
{
    /// <summary>Units a second.</summary>
    [Serialize] private float m_speed;

    /// <summary>The length of the ring on which everything goes round. Wider than the picture, or things would appear in it.</summary>
    [Serialize] private float m_length = 100;

    public float Speed { get => m_speed; set => m_speed = value; }

    protected override void OnFrame()
    {
        float way = m_speed * Time.delta;
        if (way == 0)
            return;

        foreach (Transform child in transform)
        {
            float x = child.localPosition.x - way;
            child.localPosition = child.localPosition.WithX(x < -m_length / 2 ? x + m_length : x);
        }
    }
}
