using System.Globalization;

namespace Game.Data;

/// <summary>Lets a script ask the same questions about the player as the server's conditions.</summary>
public static class ExpectCommand
{
    private const float USUAL_PATIENCE = 10;

    /// <summary>
    /// <c>run expect "level >= 10 &amp;&amp; gold > 0" [SECONDS]</c> waits until it holds. When it doesn't, the script fails with the
    /// values read.
    /// </summary>
    [DevCommand("expect")]
    public static IEnumerator Expect(string[] words)
    {
        if (words is not [var condition, ..] || words.Length > 2)
            throw new ArgumentException("expect \"CONDITION\" [SECONDS]");
        if (Expression.FindFault(condition) is { } fault)
            throw new ArgumentException(fault);

        float seconds = words.Length > 1 ? float.Parse(words[1], CultureInfo.InvariantCulture) : USUAL_PATIENCE;
        return Await(new Expression(condition), new Patience(seconds));
    }

    private static IEnumerator Await(Expression condition, Patience patience)
    {
        while (true)
        {
            var player = new Witness();
            ClientExpressionContext.Instance.ClearCache();
            if (condition.EvaluateToBool(player))
                yield break;
            if (patience.isOver)
                throw new ScriptException($"{condition.Value} is false: {string.Join(", ", player.Values)}");
            yield return null;
        }
    }

    /// <summary>Writes down what the player's context answers.</summary>
    private sealed class Witness : IContext
    {
        public List<string> Values { get; } = [];

        public RpnOperand GetVar(string id) => Note(id, ClientExpressionContext.Instance.GetVar(id));

        public RpnOperand CallFunc(string id, RpnOperand[] args) =>
            Note($"{id}({string.Join(", ", args.AsEnumerable())})", ClientExpressionContext.Instance.CallFunc(id, args));

        private RpnOperand Note(string question, RpnOperand answer)
        {
            Values.Add($"{question} = {answer}");
            return answer;
        }
    }
}
