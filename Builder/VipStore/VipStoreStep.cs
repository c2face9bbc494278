using System.Text;

namespace Builder;

/// <summary>
/// The goods of the VIP store stand in one table. It is packed with the game, and here it also becomes what a server sends: the same
/// tabs as a stream, in Base64.
/// </summary>
public sealed class VipStoreStep : IBuildStep
{
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        string path = $"builtin/{VipStoreData.PATH}";
        if (build.Tables.Files.FirstOrDefault(file => file.Path == $"{path}.asset") is not { } compiled)
        {
            build.Report.Error(new Place("Content"), $"there is no \"{path}.table\", so the VIP store has no goods");
            return;
        }

        var reader = new DataReader(compiled.At(), build.Report);
        var store = (VipStoreData)reader.ReadAsset(DataReader.ParseJson(compiled.Bytes));
        string served = Convert.ToBase64String(VipStoreData.ToByteArray(store.Categories)!);
        build.Emit(
            $"{RemoteContent.FOLDER}{nameof(GeneralData)}/vip_store.table",
            $"{nameof(GeneralData.VipStoreConfig)}: {Convert.ToBase64String(Encoding.Latin1.GetBytes(served))}\n",
            compiled.At());
    }
}
