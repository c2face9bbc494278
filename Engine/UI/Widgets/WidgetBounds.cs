/*
 * Computes one box around a widget tree, in the space of a chosen transform. Of finds the root's
 * matrix in that space, AddChildren walks down depth first while PlaceOf turns each parent's
 * matrix into the child's, and AddWidget merges every box that counts into the shared found. A
 * widget's layout is settled before its rectangle is read.
 */
namespace Engine;

/// <summary>Measures the widgets of a subtree. A scroll view counts with its frame, or, as the root, with its content.</summary>
internal static class WidgetBounds
{
    public static Bounds Of(Transform root, Transform? relativeTo, bool inactive)
    {
        root.Get<Widget>()?.layout.Settle();
        Matrix place = ReferenceEquals(relativeTo, root) ? Matrix.identity
            : relativeTo is null ? root.toWorld
            : ReferenceEquals(relativeTo, root.parent) ? PlaceOf(root, Matrix.identity)
            : relativeTo.toLocal * root.toWorld;

        Bounds? found = null;
        if (!root.Get<ScrollView>())
            AddWidget(root, place, inactive, ref found);
        AddChildren(root, place, inactive, ref found);
        // Null means that no widget counted; the answer is then a box of no size at the root's
        // place.
        return found ?? new Bounds(place.position, Vector3.zero);
    }

    /// <summary>
    /// The place of an object, given that of its parent. Nearly all of an interface are only shifted, which needs no product.
    /// </summary>
    public static Matrix PlaceOf(Transform child, Matrix parent)
    {
        if (child.localRotation != Quaternion.identity || child.localScale != Vector3.one)
            return parent * Matrix.TRS(child.localPosition, child.localRotation, child.localScale);
        // Under a parent that scales by 2 and sits at (10, 0, 0), a child at (3, 0, 0) lands at
        // (16, 0, 0).
        Vector3 origin = parent.MultiplyPoint(child.localPosition);
        parent.numeric.M41 = origin.x;
        parent.numeric.M42 = origin.y;
        parent.numeric.M43 = origin.z;
        return parent;
    }

    private static void AddChildren(Transform parent, in Matrix place, bool inactive, ref Bounds? found)
    {
        for (int i = 0; i < parent.childCount; i++)
        {
            Transform child = parent.GetChild(i);
            Widget? widget = child.Get<Widget>();
            // Skipping a child drops its whole subtree as well.
            if ((!inactive && !child.obj.activeSelf) || widget is { pinned: true })
                continue;
            widget?.layout.Settle();
            Matrix childPlace = PlaceOf(child, place);
            AddWidget(child, childPlace, inactive, ref found);
            // Content cut off by a clipping panel would stretch the box, so the walk stops there.
            // The root never passes this test.
            if (widget is null || child.Get<Panel>() is not { clipping: not Clipping.None })
                AddChildren(child, childPlace, inactive, ref found);
        }
    }

    private static void AddWidget(Transform transform, in Matrix place, bool inactive, ref Bounds? found)
    {
        if (transform.Get<Widget>() is not { inBounds: true } widget || !(inactive || widget.enabled))
            return;
        Rect rect = widget.localRect;
        // A rectangle of 5 by 0 still counts; both sides must be zero to drop it.
        if (rect.width == 0 && rect.height == 0)
            return;
        Bounds bounds = Bounds.MinMax(rect.min, rect.max).Transformed(place);
        if (found is { } before)
            bounds.Encapsulate(before);
        found = bounds;
    }
}
