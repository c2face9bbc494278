namespace Engine;

/// <summary>The position of the object's scroll view, counted from the left and from the bottom.</summary>
public class CanvasScroll : Component
{
    public float horizontal
    {
        get => view.amount.x;
        set => view.SetDragAmount(value, view.amount.y);
    }

    /// <summary>1 is the top.</summary>
    public float vertical
    {
        get => 1 - view.amount.y;
        set => view.SetVertical(1 - value);
    }

    private ScrollView view => GetOrAdd<ScrollView>();
}
