namespace Game.Modes;

/// <summary>Makes the personal codes of the code hunt, such as "7QHX-0MBA-K3ZT-PP1D".</summary>
public static class CodeGenerator
{
    public const string CodeAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    public const int CodeLength = 16;
    public const string Dash = "-";
    public const int DashInterval = 4;

    public static string GetRandomCode() =>
        AddDashes(string.Concat(Enumerable.Range(0, CodeLength).Select(_ => CodeAlphabet[RandomStatic.Next(CodeAlphabet.Length)])));

    public static string AddDashes(string symbols) => string.Join(Dash, symbols.Chunk(DashInterval).Select(group => new string(group)));

    /// <summary>
    /// Whether the player meant this code. He copied it by hand from a picture, in which O and 0, or I, l and 1, look alike.
    /// </summary>
    public static bool IsMeant(string typed, string? code) => !string.IsNullOrEmpty(code) && Simplify(typed) == Simplify(code);

    private static string Simplify(string code) =>
        code.Replace(Dash, "").ToUpperInvariant().Replace('O', '0').Replace('I', '1').Replace('L', '1');
}
