/*
 * Parses expressions with MathParser, evaluates them with Evaluator and compares the resulting
 * text or the error message. The evaluator's context is static, so it is cleared around each test;
 * only Evaluates sets one, whose Context supplies two variables and answers each function call
 * with its arguments as text.
 */
namespace Tests;

public sealed class RpnTests
{
    [SetUp, TearDown]
    public void ClearContext() => Evaluator.ClearContext();

    /// <summary>
    /// Several operators differ from C#. % is the whole quotient and // the remainder, so 7%2 +
    /// 7//2 * 10 is 3 + 1*10 = 13, while 7 %= 2.9 cuts the divisor to 2 and keeps the fraction,
    /// 3.5. || and &amp;&amp; group from the left: (1 || 0) &amp;&amp; 0 is 0. ** groups from the
    /// right: 2**9 is 512. &gt;&gt; and &lt;&lt;= are comparisons, and Round takes halves to the
    /// even neighbour.
    /// </summary>
    [TestCase("1+2*3", "7")]
    [TestCase("(1+2)*3", "9")]
    [TestCase("2-3-4", "-5")]
    [TestCase("7%2 + 7//2 * 10", "13")]
    [TestCase("-3+5", "2")]
    [TestCase("2*-3", "-6")]
    [TestCase("2**3**2", "512")]
    [TestCase("0.1+0.2", "0.3")]
    [TestCase("(1<2) + (2<=2) + (3=3) + (3==3) + (3>>2) + (2<<=2)", "6")]
    [TestCase("(3!=3) + (3<>3) + (3!>=2)", "0")]
    [TestCase("3!<2", "1")]
    [TestCase("1 || 0 && 0", "0")]
    [TestCase("2 && 1", "0")]
    [TestCase("!bought && level >= 10", "1")]
    [TestCase("!level + !0 + !echo2(1) * 10 + !(1-1) * 100 + ! (2) + !!level * 1000", "1101")]
    [TestCase("1 ? 10 : 20", "10")]
    [TestCase("0 ? 10 : 20 + 1", "21")]
    [TestCase("0 ? 1 : 1 ? 2 : 3", "2")]
    [TestCase("1 ? 0 ? 5 : 6 : 7", "6")]
    [TestCase("(1 ? 2 : 3) + 4", "6")]
    [TestCase("level ? 1 : echo(2, 3)", "1")]
    [TestCase("echo(1 ? 2 : 3, 0 ? 4 : 5 + 1, 1 ? 7 : 8)", "[2|6|7]")]
    [TestCase("echo((1), -2, -level, -(1+2))", "[1|-2|-12|-3]")]
    [TestCase("echo(, 1) + echo()", "[null|1][]")]
    [TestCase("echo(Round(2.5), Round(3.5), Round(-2.5), Floor(-1.5))", "[2|4|-2|-2]")]
    [TestCase("'ab' + \"c\" + 1", "abc1")]
    [TestCase("('abc' = 'abc') + ('5' = 5) + ('abc' < 5) + ('a' < 'B')", "4")]
    [TestCase("'text' ? 1 : 2", "1")]
    [TestCase("'4142'x + '0041'u", "ABA")]
    [TestCase("'it''s (1+2)'", "it's (1+2)")]
    [TestCase("0x1F", "31")]
    [TestCase("echo(3 & 5, 3 | 5, 2.7 & 3)", "[1|7|2]")]
    [TestCase("pi*2 - PI", "3.14159265358979")]
    [TestCase("echo(a := 0 ? 1 : 5, a += 2, a %= 2.9, a + 1)", "[5|7|3.5|4.5]")]
    [TestCase("fleet.size + unknown + 1 2", "4")]
    public void Evaluates(string expression, string expected)
    {
        Evaluator.SetContext(new Context());
        Assert.That(Evaluate(expression).StrValue, Is.EqualTo(expected));
    }

    [Test]
    public void WithoutAContextNamesAndCallsAreZero()
    {
        // Without a context the assignment leaves nothing behind: z and f(2) both count as 0, so
        // the sum is 1.
        Evaluate("z := 5");
        Assert.That(Evaluate("z + f(2) + 1").NumValue, Is.EqualTo(1));
    }

    /// <summary>
    /// Messages are compared character by character, spelling included, so a changed text in the
    /// parser or evaluator must be changed here too. A missing colon is reported differently at the
    /// end of the text than at a closing parenthesis.
    /// </summary>
    [TestCase("(1+2", "Unmatched perentheses: (1+2")]
    [TestCase("1+2)", "Unmatched perentheses: 1+2)")]
    [TestCase("f(1", "Unmatched perentheses: f(1")]
    [TestCase("1, 2", "No matching Function token for Argument token")]
    [TestCase("f((1, 2))", "No matching function for argument")]
    [TestCase("1 : 2", "True condition missing from conditional expression")]
    [TestCase("1 ? 2", "False condidtion missing from condition expression")]
    [TestCase("(0 ? 2)", "False condition missing from conditional expression")]
    [TestCase("1 (2)", "Insufficiant operands on stack for result: ")]
    [TestCase("", "Insufficiant operands on stack for result: ")]
    [TestCase("1 *", "Insufficiant operands on stack for operator: *")]
    [TestCase("a :=", "Insufficiant operands on stack for assignment: :=")]
    [TestCase("Round()", "Insufficiant operands on stack for function: Round")]
    [TestCase("'ab' - 1", "Invalid string operation: -")]
    [TestCase("'ab' & 1", "Bitwise operation not defined for strings")]
    public void Fails(string expression, string message) =>
        Assert.That(Assert.Throws<RpnException>(() => Evaluate(expression))!.Message, Is.EqualTo(message));

    [Test]
    public void BadTextFailsWithItsOwnErrorOnly()
    {
        string[] pieces = ["1", "0", "a", "f(", "(", ")", ",", "?", ":", ":=", "!", "-", "'", "x", ".", "0x", "^", "<>"];
        // The fixed seed keeps the texts the same from run to run, so a failure can be repeated.
        // Each text has 1 + i % 8 pieces, that is one to eight.
        var random = new Random(1);
        foreach (string text in Enumerable.Range(0, 2000).Select(i => string.Concat(random.GetItems(pieces, 1 + i % 8))))
        {
            try
            {
                Evaluate(text);
            }
            catch (Exception error)
            {
                // A text that evaluates is fine too. TypeOf asks for exactly RpnException, so an
                // index or cast error from inside the parser fails the test and shows the text.
                Assert.That(error, Is.TypeOf<RpnException>(), text);
            }
        }
    }

    private static RpnOperand Evaluate(string expression) => Evaluator.RpnEval(Parser.ParseExpression(new MathParser(), expression));

    private sealed class Context : IContext
    {
        /// <summary>
        /// A null stands for an unknown name, which the evaluator counts as zero: !bought is
        /// therefore 1.
        /// </summary>
        public RpnOperand? GetVar(string id) => id switch
        {
            "level" => new RpnOperand(12),
            "fleet.size" => new RpnOperand(4),
            _ => null,
        };

        /// <summary>
        /// Puts the arguments between bars so that the expected text shows their number, order and
        /// gaps: echo(, 1) becomes [null|1].
        /// </summary>
        public RpnOperand CallFunc(string id, RpnOperand[] args) =>
            new($"[{string.Join('|', args.Select(arg => arg.IsNull ? "null" : arg.StrValue))}]");
    }
}
