/*
 * Runs the low-level test of Rududa within SerializerVerbs.Guarded, then reads how many bytes of
 * input it counted as changed: the result is 0 for none, otherwise 1.
 */
namespace Builder;

/// <summary>Runs the serializer's self-check.</summary>
public sealed class SerializerCheckVerb : IVerb
{
    public string Name => "serializer check";
    public string Help => "sends values of every kind through the binary format and back";

    public int Run(string[] arguments) => SerializerVerbs.Guarded(() =>
    {
        Rududa.TestLowLevel.Run();
        int changed = Rududa.TestLowLevel.ChangedBytes;
        Console.WriteLine(changed == 0 ? "All steps passed." : $"Reading changed {changed} bytes of its input.");
        return changed == 0 ? 0 : 1;
    });
}
