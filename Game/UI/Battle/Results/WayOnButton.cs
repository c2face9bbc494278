namespace Game.UI;

/// <summary>A way to grow stronger after a defeat. One that isn't open yet is grey under a lock, and says so when it is pressed.</summary>
public sealed class WayOnButton : UIButton2
{
    [Serialize] private SceneObject m_lock = null!;

    public void SetOpen(bool isOpen)
    {
        (Saturate, Color) = isOpen ? (1, Color.white) : (0, Color.gray);
        m_lock.SetActive(!isOpen);
    }
}
