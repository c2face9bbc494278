namespace Game.UI;

// Places are reckoned along the list, from its first record onwards, in the space of the rows' parent.
public partial class ScrollableList<DType, NType>
{
    /// <summary>Rows are kept in an area this much larger than the view.</summary>
    private const float KEPT_AREA = 1.4f;

    /// <summary>An invisible rectangle as long as all records would be, from which the scroll bar takes its size and place.</summary>
    private Widget m_span = null!;

    private bool m_resized;

    private Transform Content => m_span.transform.parent!;
    private float Direction => _inverted ? 1 : -1;

    /// <summary>
    /// Moves rows so that each follows its neighbour: all of them or the outermost, away from the first or from the last.
    /// </summary>
    protected virtual void repositionNodes(RepositionMode mode)
    {
        bool forward = mode is RepositionMode.Downward_All or RepositionMode.Downward_LastOne;
        bool all = mode is RepositionMode.Downward_All or RepositionMode.Upward_All;
        for (LinkedListNode<NType>? at = all == forward ? activeNodes.First : activeNodes.Last; at is not null;
            at = forward ? at.Next : at.Previous)
        {
            if ((forward ? at.Previous : at.Next) is not { Value: var neighbour })
                continue;

            (float start, float end) = RangeOf(at.Value);
            (float otherStart, float otherEnd) = RangeOf(neighbour);
            Shift(at.Value, forward ? otherEnd + _gapHeight - start : otherStart - _gapHeight - end);
        }
    }

    private Widget CreateSpan()
    {
        Widget span = new SceneObject("Span", _node.transform.parent).Add<Widget>();
        span.width = 1;
        span.height = 0;
        span.enabled = false;
        _node.transform.parent?.Get<Widget>()?.free = true;
        return span;
    }

    private bool Refill(bool dropped)
    {
        m_span.enabled = dataList.firstActive is not null;
        if (dataList.firstActive is not { } first)
            return false;

        bool restarts = activeNodes.Count == 0;
        if (restarts)
        {
            activeNodes.AddFirst(TakeNode()).Value.linkData(first);
            FitSpan();
            _scrollView.SetVertical(_inverted ? 1 : 0);
        }

        bool changed = Fill() | dropped | restarts;
        if (dropped)
        {
            // Without its last rows the list may now end within the view.
            _scrollView.Restrict(instant: true);
            Fill();
        }

        return changed;
    }

    private bool Fill()
    {
        Bounds view = ViewBounds;
        float middle = Along(view.center), reach = MathF.Abs(Along(view.max) - middle) * KEPT_AREA;
        bool changed = Leap(middle, reach);
        while (Extend(forward: true, middle, reach) || Extend(forward: false, middle, reach))
            changed = true;
        FitSpan();
        return changed;
    }

    /// <summary>Adds a row at one end if that is near the view: the row of the other end when that is far from it, else one more.</summary>
    private bool Extend(bool forward, float middle, float reach)
    {
        (LinkedListNode<NType> end, LinkedListNode<NType> otherEnd) = forward ? (activeNodes.Last!, activeNodes.First!)
            : (activeNodes.First!, activeNodes.Last!);
        float sign = forward ? 1 : -1;
        if (DataList.Step(end.Value.linkToData, forward) is not { } entry || (Along(end.Value.center) - middle) * sign > reach)
            return false;

        bool recycles = (forward ? otherEnd.Next : otherEnd.Previous) is { Value: var inner }
            && (middle - Along(inner.center)) * sign > reach;
        LinkedListNode<NType> added = recycles ? otherEnd : new LinkedListNode<NType>(TakeNode());
        added.List?.Remove(added);
        if (forward)
            activeNodes.AddLast(added);
        else
            activeNodes.AddFirst(added);
        added.Value.linkData(entry);
        repositionNodes(forward ? RepositionMode.Downward_LastOne : RepositionMode.Upward_LastOne);
        return true;
    }

    /// <summary>After a jump of the scroll bar: starts anew at the record that should be in view, instead of showing all between.</summary>
    private bool Leap(float middle, float reach)
    {
        NType node = activeNodes.First!.Value;
        float distance = middle - Along(node.center), pitch = Pitch();
        if (MathF.Abs(distance) < 2 * reach + pitch * activeNodes.Count)
            return false;

        LinkedListNode<DType> entry = node.linkToData!;
        int steps = 0;
        for (; steps < MathF.Abs(distance) / pitch && DataList.Step(entry, distance > 0) is { } next; steps++)
            entry = next;

        activeNodes.RemoveFirst();
        ReturnAllNodes();
        activeNodes.AddFirst(node).Value.linkData(entry);
        Shift(node, MathF.Round(MathF.CopySign(steps * pitch, distance)));
        return true;
    }

    private void FitSpan()
    {
        NType first = activeNodes.First!.Value;
        NType last = activeNodes.Last!.Value;
        float pitch = Pitch();
        int before = dataList.getPreviousActive(first.linkToData!) is null ? 0 : dataList.getCountToTheLeft(first.linkToData!);
        int after = dataList.getNextActive(last.linkToData!) is null ? 0 : dataList.getCountToTheRight(last.linkToData!);
        float start = RangeOf(first).Start - before * pitch, end = RangeOf(last).End + after * pitch;
        m_span.height = Mathf.RoundToInt(end - start);
        m_span.transform.localPosition = first.transform.localPosition with { y = (start + end) / 2 * Direction };
        _scrollView.RecalculateBounds();
    }

    /// <summary>The mean distance from one row in use to the next.</summary>
    private float Pitch() =>
        MathF.Max((RangeOf(activeNodes.Last!.Value).End - RangeOf(activeNodes.First!.Value).Start + _gapHeight) / activeNodes.Count, 1);

    private float Along(Vector3 inWorld) => Content.PointToLocal(inWorld).y * Direction;

    private void Shift(NType node, float by) => node.transform.localPosition += Vector3.up * (by * Direction);

    private (float Start, float End) RangeOf(NType node)
    {
        // A row's own rectangle counts where it has one: badges and glows that hang over it take no room.
        Bounds bounds = node.Get<Widget>() is { localRect: { height: > 0 } own }
            ? new Bounds(node.transform.localPosition + (Vector3)own.center, own.size)
            : Widget.BoundsOf(node.transform, Content, inactive: false);
        return _inverted ? (bounds.min.y, bounds.max.y) : (-bounds.max.y, -bounds.min.y);
    }
}
