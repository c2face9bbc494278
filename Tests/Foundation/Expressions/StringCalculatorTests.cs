/*
 * Checks StringCalculator in its three stages: checking and inserting bracketed parameters,
 * checking the formula, and evaluating it. Evaluate with one argument runs the check first and
 * throws an ArgumentException on a refusal, while the overload with a range evaluates without it.
 * The reason for a refusal is kept in the static LastErrorType and LastError, so it must be read
 * before the next check overwrites it.
 */
using static Game.Foundation.StringCalculator.ErrorType;

namespace Tests;

public sealed class StringCalculatorTests
{
    /// <summary>
    /// Spaces are dropped even inside numbers and names, so 1 2 is 12 and s i n(0) is a sine. The
    /// tenth decimal of 0.1234567891 is cut off; the difference of 1e-10 is well above the
    /// tolerance of 1e-12. An exponent too long for an integer gives infinity, not an error.
    /// </summary>
    [TestCase("2+3*4", 14)]
    [TestCase("(2+3)*4", 20)]
    [TestCase("2-3-4", -5)]
    [TestCase(" 8 / 2 / 2 ", 2)]
    [TestCase("-2*3", -6)]
    [TestCase("pow(2,10)", 1024)]
    [TestCase("max(1, min(5,3)) + abs(-2)", 5)]
    [TestCase("log10(100) + log(1) + s i n(0) + exp(0)", 3)]
    [TestCase("clamp01(7) + sqrt(9)", 4)]
    [TestCase("1.5E+2", 150)]
    [TestCase("1E+2+1", 101)]
    [TestCase("1.5E-05+200", 200.000015)]
    [TestCase("0.1234567891", 0.123456789)]
    [TestCase("1 2", 12)]
    [TestCase("30000000000", 3e10)]
    [TestCase("1E+99999999999999999999", double.PositiveInfinity)]
    [TestCase("1/0", double.PositiveInfinity)]
    [TestCase("rnd(5, 1)", 1)]
    [TestCase("chance(0.5) + chance(100) + 2*chance(1)", 2)]
    public void Evaluates(string formula, double expected) =>
        Assert.That(StringCalculator.Evaluate(formula), Is.EqualTo(expected).Within(1e-12));

    /// <summary>
    /// Compared without a tolerance: dividing 932 by ten four times rounds at each step and may end
    /// in another last bit than one division by 10000.
    /// </summary>
    [Test]
    public void FractionsAreScaledStepByStep() =>
        Assert.That(StringCalculator.Evaluate("0.0932"), Is.EqualTo(932 / 10.0 / 10.0 / 10.0 / 10.0));

    /// <summary>
    /// The check is stricter than arithmetic needs: an exponent must have a sign, so 1.5E2 is
    /// refused, and a sign may not follow an operator, as in 2*-3. In 1)+(2 the counts agree, but
    /// the closing parenthesis comes first, which has its own error.
    /// </summary>
    [TestCase(null, StringIsEmpty)]
    [TestCase(" \t", StringIsEmpty)]
    [TestCase("x+1", FirstChar)]
    [TestCase(")1", FirstChar)]
    [TestCase("1+", LastChar)]
    [TestCase("--3", AfterSign)]
    [TestCase("2*-3", AfterSign)]
    [TestCase("2*[a]*2", AfterSign)]
    [TestCase("2(3)", AfterNumber)]
    [TestCase("1.+2", AfterDecimalSeparator)]
    [TestCase("1.2.3", OnlyOneDecimalSeparator)]
    [TestCase("1.5E2", InvalidScientificNotation)]
    [TestCase("1E+2.5", InvalidScientificNotation)]
    [TestCase("(1+2", ParanthesesCount)]
    [TestCase("1)", ParanthesesCount)]
    [TestCase("1)+(2", ParanthesesCountClosing)]
    [TestCase("(1)2", ParanthesesAfterClosing)]
    [TestCase("(*2)", ParanthesesAfterOpening)]
    [TestCase("max(1,)", AfterComma)]
    [TestCase("pow(2)", CommaInFunctionWithTwoArgs)]
    [TestCase("sin(1,2)", CommaInFunctionWithTwoArgs)]
    [TestCase("sin 1", ParanthesesAfterKeyword)]
    [TestCase("log10", ParanthesesAfterKeyword)]
    public void Refuses(string? formula, StringCalculator.ErrorType expected)
    {
        ArgumentException? error = Assert.Throws<ArgumentException>(() => StringCalculator.Evaluate(formula));
        Assert.That(StringCalculator.LastErrorType, Is.EqualTo(expected));
        // The fixed beginning has 22 characters, so a length above 30 asks for at least 9
        // characters of explanation.
        Assert.That(error!.Message, Is.EqualTo("Expression not vaild! " + StringCalculator.LastError).And.Length.GreaterThan(30));
    }

    /// <summary>
    /// The overload with a range skips the check, so repeated signs reach the evaluator, where two
    /// minus signs cancel out.
    /// </summary>
    [TestCase("--3", ExpectedResult = 3)]
    [TestCase("2*-3", ExpectedResult = -6)]
    public double TheEvaluatorAcceptsMoreThanTheCheck(string formula) => StringCalculator.Evaluate(formula, 0, formula.Length);

    /// <summary>
    /// A null result means that the formula passed; the error type is read only after a refusal.
    /// </summary>
    [TestCase(" [a]+max([b], 2) ", ExpectedResult = null)]
    [TestCase("[]", ExpectedResult = ParamMissName)]
    [TestCase("2[a]", ExpectedResult = CurlyBracketsBeforeOpening)]
    [TestCase("[a]2", ExpectedResult = CurlyBracketsAfterClosing)]
    [TestCase("[[a]]", ExpectedResult = CurlyBracketsCountOpening)]
    [TestCase("a]+1", ExpectedResult = CurlyBracketsCountClosing)]
    [TestCase("1+[a", ExpectedResult = CurlyBracketsCount)]
    public StringCalculator.ErrorType? ChecksParameters(string formula) =>
        StringCalculator.IsParamsValid(formula) ? null : StringCalculator.LastErrorType;

    /// <summary>
    /// A negative value is put in parentheses because the check refuses a sign after an operator:
    /// 10+[hp] with -5 becomes 10+(-5). Large and small values come out with a signed exponent, the
    /// form that the calculator reads. Keys include their brackets; the empty key serves the stray
    /// bracket in 3]+[hp].
    /// </summary>
    [TestCase("[hp]*2", 1.5f, ExpectedResult = "1.5*2")]
    [TestCase("10+[hp]", -5f, ExpectedResult = "10+(-5)")]
    [TestCase("[hp]-[hp]", 12345678f, ExpectedResult = "1.234568E+07-1.234568E+07")]
    [TestCase("[hp]+[open", 0.00001f, ExpectedResult = "1E-05+")]
    [TestCase("3]+[hp]", 2f, ExpectedResult = "3]2+2", TestName = "a stray bracket stays, before the value without a name")]
    [TestCase(null, 1f, ExpectedResult = "")]
    public string InsertsParameters(string? formula, float value) =>
        StringCalculator.InsertParams(formula, new Dictionary<string, float> { ["[hp]"] = value, [""] = value });

    [Test]
    public void AParameterWithoutAValueIsAnError() =>
        Assert.Throws<KeyNotFoundException>(() => StringCalculator.InsertParams("[hp]", new Dictionary<string, float>()));

    [Test]
    public void EvaluationRefusesJustWhatTheCheckRefusesAndOnlyWithAnArgumentError()
    {
        string[] pieces = ["1", "0.", "E", "e", "+", "-", "*", "(", ")", ",", " ", "pow", "exp", "x"];
        var random = new Random(1);
        IEnumerable<string> texts = Enumerable.Range(0, 1500).Select(i => string.Concat(random.GetItems(pieces, 1 + i % 8)));
        // The two long texts test nesting a million deep. A stack overflow cannot be caught in
        // .NET and would end the whole test run, not just this test.
        foreach (string text in texts.Append(new string('-', 1_000_000)).Append(new string('(', 1_000_000)))
        {
            // The result is ignored, since this call only has to return without throwing.
            StringCalculator.IsParamsValid(text);
            string? lenient = FailureOf(() => StringCalculator.Evaluate(text, 0, text.Length));
            // Builds the expected text before Evaluate runs its own check, because LastError is
            // shared. A text that passes the check must end just as it does in the unchecked
            // overload, be it with a result or with an error.
            string? expected = StringCalculator.IsValid(text) ? lenient : "Expression not vaild! " + StringCalculator.LastError;
            Assert.That(FailureOf(() => StringCalculator.Evaluate(text)), Is.EqualTo(expected), text);
        }
    }

    /// <summary>
    /// Catches only ArgumentException and those derived from it, so an error of another kind goes
    /// through and fails the calling test.
    /// </summary>
    private static string? FailureOf(Action evaluate)
    {
        try
        {
            evaluate();
            return null;
        }
        catch (ArgumentException error)
        {
            return error.Message;
        }
    }
}
