namespace Game.UI;

/// <summary>What both stretch components reckon with.</summary>
internal static class StretchMath
{
    /// <summary>The size of a panel's clip region; of the canvas for one that doesn't clip, and for none.</summary>
    public static Vector2 RoomIn(Panel? panel) => panel is { clipping: not Clipping.None } ? panel.localRect.size : UiRoot.canvasSize;

    /// <summary>The size of these proportions that just covers the room, or just fits into it.</summary>
    public static Vector2 KeepRatio(Vector2 proportions, Vector2 room, bool covers)
    {
        float across = room.x / proportions.x;
        float up = room.y / proportions.y;
        return (across > up) == covers ? new Vector2(room.x, proportions.y * across) : new Vector2(proportions.x * up, room.y);
    }

    /// <summary>Sizes the object's widget, dropping fractions; without a widget, its scale.</summary>
    public static void Resize(Component owner, Vector2 size, bool across, bool up)
    {
        if (owner.Get<Widget>() is not { } widget)
        {
            Vector3 scale = owner.transform.localScale;
            owner.transform.localScale = new Vector3(across ? size.x : scale.x, up ? size.y : scale.y, scale.z);
            return;
        }

        if (across)
            widget.width = (int)size.x;
        if (up)
            widget.height = (int)size.y;
    }

    public static bool IsAnimated(Component owner) => owner.Get<ClipPlayer>() is { isPlaying: true };
}
