/*
 * Walks the syntax tree of one source file and reports what breaks the house rules, from overlong
 * lines to the use of var. Check scans the raw lines first and then the nodes, and Fault turns a
 * position into file and line. The predicates decide from syntax where that is enough and
 * otherwise ask the semantic model of the same tree. NamesType and IsNamedTwice judge opposite
 * spellings and share IsMadeByName, so changing one alone can leave a declaration that is wrong
 * both with var and without.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Builder;

/// <summary>Compares one file with the rules that all others keep.</summary>
internal sealed class Dialect(SourceCode code, string file, ContentReport report)
{
    private const int LONGEST_LINE = 140;

    /// <summary>
    /// Parsed once and kept, because a semantic model answers only for nodes of its own tree.
    /// </summary>
    private readonly SyntaxTree m_tree = code.Parse(file);

    public void Check()
    {
        // Span leaves out the line break, so a line of exactly 140 characters passes and one of
        // 141 fails.
        foreach (int start in m_tree.GetText().Lines.Where(line => line.Span.Length > LONGEST_LINE).Select(line => line.Start))
            Fault(start, $"this line is too long: break it after at most {LONGEST_LINE} characters");

        foreach (SyntaxNode node in m_tree.GetRoot().DescendantNodes())
        {
            // The first case that matches wins, so a node gets at most one fault here; nodes
            // nested in it are visited on their own.
            switch (node)
            {
                case AssignmentExpressionSyntax assignment when TupleAssignment.IsNeedless(assignment):
                    Fault(node.SpanStart, "this tuple hides who writes what: assign one thing a line");
                    break;
                // A bare "text = …" is not matched, which leaves a label free to set its own
                // property. The type that declares the property must itself have SetTextById, or
                // there would be nothing to recommend.
                case AssignmentExpressionSyntax assignment when HidesKey(assignment):
                    Fault(node.SpanStart, "this text stays behind when the language changes: write \"label.SetTextById(key)\"");
                    break;
                // "var list = new List<int>()" shows its type and passes; "var count = (int)value"
                // is a fault, because built-in types are to be written first. An anonymous type
                // passes, since nobody could write it.
                case VariableDeclarationSyntax { Type.IsVar: true, Variables: [{ Initializer.Value: { } value }] } variable
                    when !NamesType(value, variable.Type):
                case ForEachStatementSyntax { Type.IsVar: true } loop when CanBeWritten(loop.Type):
                // Covers "out var item" and "var (a, b) = …".
                case DeclarationExpressionSyntax { Type.IsVar: true } when CanBeWritten(node):
                    Fault(node.SpanStart, "nothing here names the type: write it in place of \"var\"");
                    break;
                // Declarations of several variables don't match, as var can't replace their type.
                case VariableDeclarationSyntax { Variables: [{ Initializer.Value: { } value } name] } variable
                    when IsNamedTwice(variable, value):
                    Fault(node.SpanStart, $"the right side names the type: write \"var {name.Identifier} = …\"");
                    break;
                // The left side must be a delegate, so "count -= 1" in the same hook is left
                // alone.
                case AssignmentExpressionSyntax { RawKind: (int)SyntaxKind.SubtractAssignmentExpression } ending when LetsGoByHand(ending):
                    Fault(node.SpanStart, "say it where the listening begins: \"Listen(() => … += …, () => … -= …)\" ends with the form");
                    break;
                // The call is compared as text with "!" turned into "?", so "Instance!.Pop()" and
                // "Instance?.Pop(1)" both match and "Pop(2)" doesn't. After "?." the call node
                // holds only ".Pop()", so its parent supplies the whole expression.
                case InvocationExpressionSyntax call when PopsItself(call):
                    Fault(node.SpanStart, "by then another page may be on top, and this takes that away: write \"Close()\"");
                    break;
                // The colon must follow the call at once: "{TextStorage.GetText(key)}: 5" matches,
                // "{name}: 5" doesn't.
                case InterpolatedStringExpressionSyntax text when PutsColonBehindText(text):
                    Fault(node.SpanStart, "not every language writes this colon alike: fill the text \"Common_NamedValue\"");
                    break;
            }
        }
    }

    /// <summary>
    /// Roslyn counts lines from 0, a Place from 1.
    /// </summary>
    private void Fault(int position, string text) =>
        report.Error(new Place(code.NameOf(file), m_tree.GetText().Lines.GetLinePosition(position).Line + 1), text);

    /// <summary>What a player reads comes from "GetText".</summary>
    private static bool PutsColonBehindText(InterpolatedStringExpressionSyntax text) => text.Contents.Zip(text.Contents.Skip(1)).Any(pair =>
        pair is (InterpolationSyntax { Expression: InvocationExpressionSyntax { Expression: MemberAccessExpressionSyntax call } },
            InterpolatedStringTextSyntax after)
        && call.Name.Identifier.Text == "GetText" && after.TextToken.ValueText.StartsWith(':'));

    /// <summary>A form's last hooks leave that to "Listen", which no way of closing passes by.</summary>
    private bool LetsGoByHand(AssignmentExpressionSyntax ending) =>
        ending.Ancestors().OfType<MethodDeclarationSyntax>().FirstOrDefault()?.Identifier.Text is "OnHide" or "OnDisabled" or "OnDestroy"
        && IsInHeirOf("Form", ending) && code.ModelOf(m_tree).GetTypeInfo(ending.Left).Type?.TypeKind == TypeKind.Delegate;

    /// <summary>Whoever takes another page away, or several, has first looked at the stack.</summary>
    private bool PopsItself(InvocationExpressionSyntax call) =>
        (call.Parent as ConditionalAccessExpressionSyntax ?? (SyntaxNode)call).ToString().Replace('!', '?') is
            "WindowStack.Instance?.Pop()" or "WindowStack.Instance?.Pop(1)"
        && IsInHeirOf("Window", call);

    /// <summary>
    /// Starts at the base type, so the named class is not its own heir, and compares simple names
    /// without the namespace. The nearest enclosing type decides, not an outer one; the node must
    /// lie inside a type, or First throws.
    /// </summary>
    private bool IsInHeirOf(string name, SyntaxNode node)
    {
        SyntaxNode type = node.Ancestors().OfType<TypeDeclarationSyntax>().First();
        INamedTypeSymbol? ancestor = (code.ModelOf(m_tree).GetDeclaredSymbol(type) as INamedTypeSymbol)?.BaseType;
        while (ancestor is not null && ancestor.Name != name)
            ancestor = ancestor.BaseType;
        return ancestor is not null;
    }

    /// <summary>A label that knows the key of its text shows it again in each new language.</summary>
    private bool HidesKey(AssignmentExpressionSyntax assignment) =>
        assignment is { Left: not IdentifierNameSyntax, Right: InvocationExpressionSyntax call }
        && call.Expression.ToString() == "TextStorage.GetText"
        && code.ModelOf(m_tree).GetSymbolInfo(assignment.Left).Symbol is IPropertySymbol { Name: "text", ContainingType: var label }
        && label.GetMembers("SetTextById") is not [];

    /// <summary>Whether a reader sees the type in the value: a built-in one is short enough to be written first.</summary>
    private bool NamesType(ExpressionSyntax value, TypeSyntax declared) => value switch
    {
        ParenthesizedExpressionSyntax inner => NamesType(inner.Expression, declared),
        PostfixUnaryExpressionSyntax inner => NamesType(inner.Operand, declared),
        ObjectCreationExpressionSyntax or ArrayCreationExpressionSyntax or StackAllocArrayCreationExpressionSyntax => true,
        CastExpressionSyntax cast => cast.Type is not PredefinedTypeSyntax,
        BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AsExpression, Right: var type } => type is not PredefinedTypeSyntax,
        _ => !CanBeWritten(declared) || IsMadeByName(value, declared),
    };

    /// <summary>"Thing.Parse(…)" and "things.ToList()", where that returns a thing and a list.</summary>
    private bool IsMadeByName(ExpressionSyntax value, TypeSyntax declared)
    {
        if (value is not InvocationExpressionSyntax { Expression: MemberAccessExpressionSyntax call })
            return false;

        SemanticModel model = code.ModelOf(m_tree);
        string? type = model.GetTypeInfo(declared).Type?.Name;
        // Names come without type arguments, so "ToList" fits any List<T>. The second way needs
        // all three: the call is made on a type, that type is the declared one, and the method
        // returns it.
        return call.Name.Identifier.Text == $"To{type}" || model.GetSymbolInfo(call.Expression).Symbol is INamedTypeSymbol maker
            && maker.Name == type && model.GetSymbolInfo(call).Symbol is IMethodSymbol method && method.ReturnType.Name == type;
    }

    private bool IsNamedTwice(VariableDeclarationSyntax variable, ExpressionSyntax value)
    {
        // Fields and constants can't be declared with var, and built-in types are meant to stay
        // written out.
        if (variable.Type is PredefinedTypeSyntax or NullableTypeSyntax or RefTypeSyntax or PointerTypeSyntax
            || variable.Parent is BaseFieldDeclarationSyntax or LocalDeclarationStatementSyntax { IsConst: true })
            return false;

        string type = variable.Type.ToString();
        // Types are compared as written: "List<int> a = new List<int>()" is a fault, while
        // "IList<int> a = new List<int>()" passes, because var would change its type. "List<int> a
        // = b.ToList()" passes too, so that both spellings are allowed there.
        return value switch
        {
            ImplicitObjectCreationExpressionSyntax => true,
            ObjectCreationExpressionSyntax made => made.Type.ToString() == type,
            CastExpressionSyntax cast => cast.Type.ToString() == type,
            InvocationExpressionSyntax { Expression: MemberAccessExpressionSyntax call } when call.Expression.ToString() == type =>
                IsMadeByName(value, variable.Type),
            _ => false,
        };
    }

    /// <summary>A type without a name can't. One that isn't found may have none.</summary>
    private bool CanBeWritten(SyntaxNode declared)
    {
        ITypeSymbol? type = code.ModelOf(m_tree).GetTypeInfo(declared).Type;
        return type is not null && HasName(type);
    }

    /// <summary>
    /// Looks into elements and type arguments, so a list or an array of an anonymous type has no
    /// name either.
    /// </summary>
    private static bool HasName(ITypeSymbol type) => type switch
    {
        IErrorTypeSymbol => false,
        IArrayTypeSymbol array => HasName(array.ElementType),
        INamedTypeSymbol named => !named.IsAnonymousType && named.TypeArguments.All(HasName),
        _ => true,
    };
}
