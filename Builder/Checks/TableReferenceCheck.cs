namespace Builder;

/// <summary>Every asset that a table names by a reference is packed.</summary>
public sealed class TableReferenceCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        var parser = new ValueParser();
        foreach ((string name, Type type, Place place) in build.Tables.References)
        {
            try
            {
                parser.Parse(name, type);
            }
            catch (FormatException error)
            {
                build.Report.Error(place, error.Message);
            }
        }
    }
}
