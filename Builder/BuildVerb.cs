// Shell: compiling the content is still to come.
namespace Builder;

public sealed class BuildVerb : IVerb
{
    public string Name => "build";
    public string Help => "compiles Content/ into bundles";

    public int Run(string[] arguments) => 0;
}
