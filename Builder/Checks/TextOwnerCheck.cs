/*
 * Groups the lines by family, so that each family's table is fetched once, and looks up there the
 * id that the family reads from each key.
 */
namespace Builder;

/// <summary>Every line of a text family names a record that exists.</summary>
public sealed class TextOwnerCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (IGrouping<ITextFamily?, TextLine> lines in build.Texts.Where(line => line.Family is not null).GroupBy(line => line.Family))
        {
            ITextFamily family = lines.Key!;
            IStorageBase? table = DesignData.Get(family.StorageType);
            foreach (TextLine line in lines)
            {
                // A key that the family can't read is passed over. A missing table counts like a
                // missing record, since null is not true.
                if (family.GetKeyFromCsvFile(line.Key, out int id, out _, out _) && table?.Contains(id) != true)
                    build.Report.Error(line.Place, $"{family.StorageType} has no record {id}");
            }
        }
    }
}
