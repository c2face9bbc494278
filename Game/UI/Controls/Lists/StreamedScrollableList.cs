namespace Game.UI;

/// <summary>
/// A list whose records come from the server page by page, upwards and downwards from a chosen offset.
/// To fill it: set <see cref="serverRequest"/>, then <c>ClearData</c>, <see cref="ClearContexts"/>,
/// <see cref="RequestFirstRecordsFromServer"/>.
/// </summary>
public class StreamedScrollableList<DType, SDType, NType> : ScrollableList<DType, NType>
    where DType : StreamedScrollableListItemData<SDType>, new()
    where NType : ScrollableListNode<DType>
{
    public const int CHUNK_SIZE = 50;

    // The next page is asked for this many records before the end.
    private const int LEAD = 15;

    private RequestContext m_first = new(), m_top = new(), m_bottom = new();

    public delegate void requestServerDataType(int skip, int count, Action<List<SDType>?, ServerResponseCodes> onComplete);

    public enum RequestStatus { Idle = 0, Pending = 1, HandlingData = 2, Complete = 3, NoData = 4, Error = 5 }

    public requestServerDataType? serverRequest { get; set; }

    /// <summary>A page has come that is still wanted, or has failed to, and the rows are up to date.</summary>
    public Action<ServerResponseCodes>? onPage { get; set; }

    /// <summary>The server's offset of the record with the index 0: a ranking opens at the player's own place.</summary>
    public int firstRequestSkip { get; set; }

    public void RequestFirstRecordsFromServer() => Request(m_first, firstRequestSkip);

    /// <summary>Forgets what was asked, so answers still on their way are dropped. Paging goes on from the records that are kept.</summary>
    public void ClearContexts()
    {
        m_first = new();
        m_top = new();
        m_bottom = new();

        // No answer will take these away any more, and each would shift the offset of the next page by one.
        RemovePlaceholders();
        m_first.status = HasData ? RequestStatus.Complete : RequestStatus.Idle;
    }

    /// <summary>May change the records of a page before they are merged.</summary>
    protected virtual void preprocessData(RequestContext context) { }

    /// <summary>Makes the entry of the list that stands for a record. One that is marked as ignored is counted, but gets no row.</summary>
    protected virtual DType Wrap(SDType record) => new() { ServerData = record };

    protected override void onActiveNodesChanged()
    {
        if (m_first.status != RequestStatus.Complete || !obj.active)
            return;

        if (activeNodes.First?.Value.linkToData is { } top && dataList.getCountToTheLeft(top) <= LEAD)
            Request(m_top, dataList.first!.Value.index + firstRequestSkip - CHUNK_SIZE);
        if (activeNodes.Last?.Value.linkToData is { } bottom && dataList.getCountToTheRight(bottom) <= LEAD)
            Request(m_bottom, dataList.last!.Value.index + firstRequestSkip + 1);
    }

    private void Request(RequestContext context, int skip)
    {
        if (context.status != RequestStatus.Idle)
            return;

        int count = CHUNK_SIZE + Math.Min(skip, 0);
        context.status = count < 1 ? RequestStatus.NoData : RequestStatus.Pending;
        if (count > 0)
            serverRequest?.Invoke(Math.Max(skip, 0), count, (records, code) => OnAnswer(context, records, code));
        if (context.status != RequestStatus.Pending)
            return;

        Add(context, new DType { itemType = StreamedScrollableListItemType.Spinner });
        UpdateList();
    }

    private void OnAnswer(RequestContext context, List<SDType>? records, ServerResponseCodes code)
    {
        if (!exists || (context != m_first && context != m_top && context != m_bottom))
            return;

        context.data = code == ServerResponseCodes.OK ? records ?? [] : [];
        context.status = RequestStatus.HandlingData;
        context.receivedCount = context.data.Count;
        if (context.receivedCount > 0)
            preprocessData(context);

        // After a page that adds nothing the same range would be asked for again and again.
        if (context.data.Count == 0)
            context.status = code is ServerResponseCodes.OK or ServerResponseCodes.NoData ? RequestStatus.NoData : RequestStatus.Error;

        RemovePlaceholders();
        if (context.status == RequestStatus.HandlingData)
            Merge(context);
        else if (context.status == RequestStatus.Error)
            context.status = RequestStatus.Idle;
        onPage?.Invoke(code);
    }

    private void RemovePlaceholders()
    {
        if (dataList.last is { Value.itemType: StreamedScrollableListItemType.Spinner })
            dataList.removeLast();
        if (dataList.first is { Value.itemType: StreamedScrollableListItemType.Spinner })
            dataList.removeFirst();
    }

    private void Merge(RequestContext context)
    {
        foreach (SDType record in context == m_top ? Enumerable.Reverse(context.data) : context.data)
            Add(context, Wrap(record));
        context.status = context == m_first ? RequestStatus.Complete : RequestStatus.Idle;
        UpdateList();
        onActiveNodesChanged();
    }

    private void Add(RequestContext context, DType item)
    {
        if (context == m_top)
            dataList.addFirst(item);
        else
            dataList.addLast(item);
    }

    /// <summary>The state of the first page, or of the paging in one direction.</summary>
    public sealed class RequestContext
    {
        public RequestStatus status { get; set; }
        public List<SDType> data { get; set; } = [];

        /// <summary>How many records arrived, whatever <see cref="preprocessData"/> has made of them.</summary>
        public int receivedCount { get; set; }
    }
}
