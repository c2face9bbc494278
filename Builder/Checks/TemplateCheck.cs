namespace Builder;

/// <summary>Builds every template and scene against the packed assets, and reads every other file of tags.</summary>
public sealed class TemplateCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (PackedEntry entry in build.Entries.Where(entry => entry.Source.Extension == ".xml"))
        {
            try
            {
                if (entry.Kind is AssetKind.Template or AssetKind.Scene)
                    Templates.Check(entry.Bytes, entry.Path, build.Report, Switches.Has("optional"));
                else if (AssetReader.For(entry.Kind) is var reader)
                    reader.Make(reader.Decode(entry.Bytes), entry.Path, build.Report);
            }
            catch (Exception error)
            {
                build.Report.Error(entry.Source.At(1), $"can't be built: {error}");
            }
        }
    }
}
