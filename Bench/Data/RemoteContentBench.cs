/*
 * Serializes the general data once in memory and times reading it back from those bytes, so no
 * disk access is counted, and then times a repeated read of the sources.
 */
namespace Bench;

public sealed class RemoteContentBench : IBenchmark
{
    public string Name => "Remote configuration";

    public void Run(Report report)
    {
        var sources = RemoteContent.Load();
        byte[] cached = Rududa.Serialize(sources.General);
        report.Measure($"read the general data from its cache file ({cached.Length / 1024} KB)",
            () => Rududa.Deserialize<GeneralData>(cached), "50 ms");
        report.Measure("read the sources again, as each publication does", () => sources.ReadAgain(), "100 ms");
    }
}
