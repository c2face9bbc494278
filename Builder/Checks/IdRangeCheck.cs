namespace Builder;

/// <summary>Every id lies in the range of its table; look-ups that serve several tables would never find it elsewhere.</summary>
public sealed class IdRangeCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (IStorageBase table in DesignData.All.Where(table => Enum.IsDefined(table.StorageType)))
        {
            foreach (IStorageData record in table.Records.Where(record => record.Id < table.MinId || record.Id > table.MaxId))
                build.Error(record, $"the id {record.Id} lies outside the range of {table.StorageType}, {table.MinId} to {table.MaxId}");
        }
    }
}
