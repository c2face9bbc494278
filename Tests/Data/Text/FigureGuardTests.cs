using System.Text.RegularExpressions;
using Builder;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Tests;

/// <summary>Players read no number that <see cref="Figures"/> hasn't written.</summary>
[Category("Guard")]
public sealed partial class FigureGuardTests
{
    /// <summary>Logs have a writer of their own.</summary>
    private const string TEXT = "System.Runtime.CompilerServices.DefaultInterpolatedStringHandler";

    private static readonly string[] s_seen = ["Game/UI/", "Game/Worlds/", "Game/Scene/Aiming/"];

    /// <summary>Only developers read these.</summary>
    private static readonly string[] s_unseen = ["/Gallery/", "Commands.cs"];

    private static readonly string[] s_numbers =
        [.. new[] { typeof(int), typeof(long), typeof(float), typeof(double) }.Select(type => type.FullName!)];

    [Test]
    public void NoWindowWritesANumberItself()
    {
        IEnumerable<string> breaches =
            from use in CodeIndex.Of("Game").Uses
            where s_seen.Any(use.Place.file.StartsWith) && !s_unseen.Any(use.Place.file.Contains) && WritesNumber(use)
            select $"{use.Place}: {use.Member}";
        Assert.That(string.Join('\n', breaches.Distinct()), Is.Empty, "Write these with Figures.Grouped(number) or Figures.Text($\"…\")");
    }

    private static bool WritesNumber(CodeUse use) => use switch
    {
        { Type: "System.String", Name: "Format" } => true,
        { Name: "AppendLiteral" or "Concat", Code.Previous.Operand: string and ['%', ..] } => true,
        { Name: "ToString" } => s_numbers.Contains(use.Type),
        { Type: TEXT, Name: "AppendFormatted", Code.Operand: GenericInstanceMethod { GenericArguments: [var type] } } =>
            s_numbers.Contains(type.FullName) && !NamesThing().IsMatch(TextBefore(use.Code)),
        _ => false,
    };

    private static string TextBefore(Instruction? code)
    {
        while (code is not null && code.OpCode != OpCodes.Ldstr)
            code = code.Previous;
        return code?.Operand as string ?? "";
    }

    /// <summary>The beginning of a key or of a picture's name, a quote of code, or the format of a clock's digits or of a colour.</summary>
    [GeneratedRegex("""_\w*$|\w-$|"$|^(0+|X2)$""")]
    private static partial Regex NamesThing();
}
