namespace Builder;

/// <summary>Every item that the served configuration gives, sells or asks for exists.</summary>
public sealed class ServedItemsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach ((object record, object owner) in ServedRecords.Walk(build, GeneralData.Current))
        {
            if (record is IItemPack { Id: > 0, ItemData: null } pack)
                build.Error(owner, $"there is no item {pack.Id}");
        }
    }
}
