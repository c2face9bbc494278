namespace Builder;

/// <summary>
/// Every item that the served configuration gives, sells or asks for exists, and is counted: less than none is never given.
/// </summary>
public sealed class ServedItemsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach ((object record, object owner) in
            ServedRecords.Walk(build, GeneralData.Current).Concat(ServedRecords.Walk(build, ArenaConfig.Current)))
        {
            if (record is IItemPack { Id: > 0, ItemData: null } pack)
                build.Error(owner, $"there is no item {pack.Id}");
            if (record is IItemPack { Id: > 0, Count: < 0 } uncounted)
                build.Error(owner, $"item {uncounted.Id} has no count; write ({uncounted.Id}, 1)");
        }
    }
}
