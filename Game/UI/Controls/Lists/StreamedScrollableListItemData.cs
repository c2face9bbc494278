namespace Game.UI;

public enum StreamedScrollableListItemType { Normal = 0, Spinner = 1 }

/// <summary>A record from the server, or the placeholder that stands where a page is about to arrive.</summary>
public class StreamedScrollableListItemData<TServerData> : ScrollableItemData
{
    public StreamedScrollableListItemType itemType { get; set; }
    public TServerData? ServerData { get; set; }
}
