namespace Game.UI;

/// <summary>Lets a widget grow with its content until it fills the room that a taller screen has more of.</summary>
public sealed class RoomLimit : Component
{
    [Serialize] public Widget room { get; set; } = null!;

    /// <summary>What must stay free of the room's height.</summary>
    [Serialize] public float margin { get; set; }

    protected override void OnWake() => OnFrame();

    protected override void OnFrame()
    {
        Widget widget = Get<Widget>()!;
        Extent height = widget.verticalExtent;
        float limit = room.localSize.y - margin;
        if (height.max == limit || limit <= 0)
            return;

        height.max = limit;
        widget.verticalExtent = height;
    }
}
