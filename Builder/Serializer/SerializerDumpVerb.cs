/*
 * Reads a whole file and has Rududa.Dump write it to the console, with the type looked up first if
 * a second argument names one; SerializerVerbs.Guarded turns a failure into exit code 1.
 */
namespace Builder;

/// <summary>Prints a save, a reply or any other stored value.</summary>
public sealed class SerializerDumpVerb : IVerb
{
    public string Name => "serializer dump";
    public string Help => "FILE [TYPE]: prints a stored value as a tree; without a type only numbers, framing and sizes";

    public int Run(string[] arguments)
    {
        if (arguments.Length is not (1 or 2))
            return SerializerVerbs.Usage(this);

        return SerializerVerbs.Guarded(() =>
        {
            Type? type = arguments is [_, var name] ? SerializerVerbs.FindType(name) : null;
            Rududa.Dump(File.ReadAllBytes(arguments[0]), type, Console.Out);
            return 0;
        });
    }
}
