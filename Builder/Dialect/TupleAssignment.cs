using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Builder;

/// <summary>"(a, b) = (x, y)" says in one line what two lines say better, unless the two belong together or must change at once.</summary>
internal static partial class TupleAssignment
{
    /// <summary>The words in which the names of two halves of one thing differ.</summary>
    private static readonly string[] s_halves =
    [
        "x y", "width height", "min max", "from to", "start end", "left right", "top bottom", "horizontal vertical", "position rotation",
    ];

    public static bool IsNeedless(AssignmentExpressionSyntax assignment)
    {
        if (!assignment.IsKind(SyntaxKind.SimpleAssignmentExpression) || Bare(assignment.Right) is not TupleExpressionSyntax values)
            return false;

        SyntaxNode[] targets = assignment.Left switch
        {
            TupleExpressionSyntax tuple => [.. tuple.Arguments.Select(argument => argument.Expression)],
            DeclarationExpressionSyntax { Designation: ParenthesizedVariableDesignationSyntax names } => [.. names.Variables],
            _ => [],
        };
        return targets.Length == values.Arguments.Count && !IsInTheMiddle(assignment) && !AreHalves(targets)
            && !MustChangeAtOnce(targets, [.. values.Arguments.Select(argument => argument.Expression)]);
    }

    private static ExpressionSyntax Bare(ExpressionSyntax value) =>
        value is ParenthesizedExpressionSyntax inner ? Bare(inner.Expression) : value;

    /// <summary>Several lines would tear apart what stands around it.</summary>
    private static bool IsInTheMiddle(AssignmentExpressionSyntax assignment) => assignment.Parent switch
    {
        ExpressionStatementSyntax or ArrowExpressionClauseSyntax => false,
        LambdaExpressionSyntax lambda => lambda.Ancestors().TakeWhile(outer => outer is not (BlockSyntax or MemberDeclarationSyntax))
            .Any(outer => outer is ObjectCreationExpressionSyntax { Initializer: not null } or InitializerExpressionSyntax
                or ConstructorInitializerSyntax or IfStatementSyntax or WhileStatementSyntax),
        _ => true,
    };

    /// <summary>x and y of one thing, and perhaps z.</summary>
    private static bool AreHalves(SyntaxNode[] targets)
    {
        string[][] names = [.. targets.Select(WordsOf)];
        if (names is not [var one, var other, .. var rest] || rest is not ([] or [[.., "z"]]) || one.Length != other.Length)
            return false;

        (string First, string Second)[] differences = [.. one.Zip(other).Where(pair => pair.First != pair.Second)];
        return differences is [var (first, second)] && (s_halves.Contains($"{first} {second}") || s_halves.Contains($"{second} {first}"));
    }

    private static string[] WordsOf(SyntaxNode target)
    {
        string name = (target is DeclarationExpressionSyntax declaration ? declaration.Designation : target).ToString();
        return [.. Words().Matches(name).Select(word => word.Value.ToLowerInvariant())];
    }

    /// <summary>Whether each order of the lines would have a value read what an earlier line has changed, as in a swap.</summary>
    private static bool MustChangeAtOnce(SyntaxNode[] targets, ExpressionSyntax[] values)
    {
        List<int> left = [.. Enumerable.Range(0, targets.Length)];
        while (left.FindIndex(next => !left.Exists(other => other != next && Reads(values[other], targets[next]))) is >= 0 and var free)
            left.RemoveAt(free);
        return left.Count > 0;
    }

    /// <summary>Of a list, any place may be the one that is written.</summary>
    private static bool Reads(ExpressionSyntax value, SyntaxNode target)
    {
        SyntaxNode written = target is ElementAccessExpressionSyntax element ? element.Expression : target;
        return value.DescendantNodesAndSelf().Any(part => SyntaxFactory.AreEquivalent(part, written));
    }

    [GeneratedRegex(@"[A-Z]?[a-z0-9]+|[A-Z]+|\W+")]
    private static partial Regex Words();
}
