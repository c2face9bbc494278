using Mono.Cecil.Cil;

namespace Builder;

/// <summary>One place in the code that names a type, or a member of it.</summary>
/// <param name="Place">The file, and the line where the code has one: a field's declaration has none.</param>
/// <param name="User">The type that is written there, and <paramref name="Member"/> its member.</param>
/// <param name="Type">
/// What is named there, by its <see cref="System.Type.FullName"/>, without type arguments: these are uses of their own.
/// </param>
/// <param name="Name">The named member, such as "get_Health" or "Open"; empty where only the type is.</param>
/// <param name="Code">What the line was compiled to; null in a declaration.</param>
public readonly record struct CodeUse(Place Place, string User, string Member, string Type, string Name, Instruction? Code)
{
    /// <summary>The text that is spelled out as a call's last argument, or as a property's value; both where a condition chooses.</summary>
    public IEnumerable<string> Texts
    {
        get
        {
            Instruction? call = Code;
            for (Instruction? before = call?.Previous; before != null; before = before.Previous)
            {
                Instruction? value = before == call!.Previous ? before : before.Operand == call ? before.Previous : null;
                if (value is { OpCode.Code: Mono.Cecil.Cil.Code.Ldstr, Operand: string text })
                    yield return text;
            }
        }
    }
}
