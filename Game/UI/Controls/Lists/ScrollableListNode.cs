namespace Game.UI;

/// <summary>A row of a list. It shows many records in turn, and <see cref="SetContent"/> is its only notice of a new one.</summary>
public abstract class ScrollableListNode<T> : Form where T : ScrollableItemData
{
    private Vector3? m_centerOffset;

    public LinkedListNode<T>? linkToData { get; private set; }

    /// <summary>Raise it when the row's height changes after <see cref="SetContent"/>.</summary>
    public Action? onHeightChanged { get; set; }

    public int dataIndex => linkToData?.Value.index ?? 0;

    /// <summary>In the world.</summary>
    public Vector3 center => transform.PointToWorld(m_centerOffset ??= Widget.BoundsOf(transform, transform, inactive: true).center);

    public void linkData(LinkedListNode<T>? entry)
    {
        if (entry?.Value is not { } item)
        {
            KzLog.Error("Trying to link invalid data");
            return;
        }

        linkToData = entry;
        SetContent(item);
    }

    public abstract void SetContent(T data);
}
