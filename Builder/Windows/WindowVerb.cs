/*
 * Looks up the window class by name and prints what PlainTemplate makes of it, returning 0. An
 * unknown name returns 1 with a suggestion.
 */
namespace Builder;

/// <summary>Prints a window's plain template, as a starting point for its real one.</summary>
public sealed class WindowVerb : IVerb
{
    public string Name => "window";

    public string Help => "NAME: prints a template with one control for each field of that window";

    public int Run(string[] arguments)
    {
        string name = arguments.FirstOrDefault() ?? "";
        if (UICore.FindWindowType(name) is not { } window)
        {
            // Goes to the error stream, so that redirected output holds nothing but a template.
            Console.Error.WriteLine(
                $"There is no window \"{name}\"{ContentReport.Suggest(name, UICore.WindowTypes.Select(type => type.Name))}");
            return 1;
        }

        Console.Write(PlainTemplate.For(window));
        return 0;
    }
}
