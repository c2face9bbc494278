namespace Engine;

/// <summary>
/// Passes the drags and the wheel of a hit area on to a scroll view that it doesn't stand in. Inside one, they get there anyway.
/// </summary>
public class DragScroll : Component
{
    [Serialize] public ScrollView? target { get; set; }
}
