/*
 * Names the syntax errors of the formula calculator and words each of them in Russian for a
 * reader. Code outside the class works with the enum value, as the calc command does when it puts
 * LastErrorType into its exception, while the wording is private to the class. A new error needs
 * both a value and an arm in MessageOf.
 */
namespace Game.Foundation;

public static partial class StringCalculator
{
    /// <summary>What a check can find. The "curly brackets" are the square ones of parameter references.</summary>
    public enum ErrorType
    {
        /// <summary>
        /// Being zero, this is also the default of the type: a value that was never set reads as
        /// this error, not as "no error".
        /// </summary>
        InvalidSymbol = 0,
        StringIsEmpty = 1,
        /// <summary>
        /// A pair of square brackets with nothing between them, [], names no parameter.
        /// </summary>
        ParamMissName = 2,
        FirstChar = 3,
        /// <summary>
        /// A formula such as 1+ breaks this rule: it has to end in a digit or a closing bracket.
        /// </summary>
        LastChar = 4,
        AfterSign = 5,
        AfterNumber = 6,
        AfterDecimalSeparator = 7,
        OnlyOneDecimalSeparator = 8,
        /// <summary>
        /// Concerns numbers in the form of 1E+2, whose plus belongs to the number and is not an
        /// addition.
        /// </summary>
        InvalidScientificNotation = 9,
        AfterComma = 10,
        CommaInFunctionWithTwoArgs = 11,
        ParanthesesCount = 12,
        /// <summary>
        /// More closing than opening brackets, as in (1)); the value before it only says that the
        /// counts differ.
        /// </summary>
        ParanthesesCountClosing = 13,
        ParanthesesAfterClosing = 14,
        ParanthesesAfterOpening = 15,
        ParanthesesAfterKeyword = 16,
        CurlyBracketsCount = 17,
        /// <summary>
        /// The opening ones outnumber the closing ones, as in [a; the next value is the reverse, as
        /// in a].
        /// </summary>
        CurlyBracketsCountOpening = 18,
        CurlyBracketsCountClosing = 19,
        /// <summary>
        /// There is no implied multiplication: 2[a] breaks the rule, 2*[a] keeps it. A reference
        /// that opens the formula needs no sign.
        /// </summary>
        CurlyBracketsBeforeOpening = 20,
        /// <summary>
        /// The mirror of the rule before: [a]2 breaks it, [a]*2 keeps it, and a reference may end
        /// the formula.
        /// </summary>
        CurlyBracketsAfterClosing = 21,
    }

    /// <summary>
    /// The last arm returns the value's own name, so an error without a text shows up in English
    /// instead of making the switch throw.
    /// </summary>
    private static string MessageOf(ErrorType error) => error switch
    {
        ErrorType.InvalidSymbol => "В строке не допустимый символ",
        ErrorType.StringIsEmpty => "Строка пустая",
        ErrorType.ParamMissName => "У параметра должно быть имя",
        ErrorType.FirstChar => "Строка должна начинаться с цифры или открывающейся скобки",
        ErrorType.LastChar => "Строка должна заканчиваться цифрой или закрывающейся скобкой",
        ErrorType.AfterSign => "После арифметического знака должна быть цифра или открывающаяся скобка",
        ErrorType.AfterNumber =>
            "После цифры должна быть другая цифра, арифметический знак, десятичный разделитель или закрывающая скобка",
        ErrorType.AfterDecimalSeparator => "После десятичного разделителя должна быть цифра",
        ErrorType.OnlyOneDecimalSeparator => "У числа должен быть только один десятичный разделитель",
        ErrorType.InvalidScientificNotation => "Не верный формат записи числа в 'Scientific notation'",
        ErrorType.AfterComma => "После запятой должна быть цифра, ключевое слово, унарый минус или открывающаяся скобка",
        ErrorType.CommaInFunctionWithTwoArgs => "Запятая должна использоваться только в функциях с двумя параметрами",
        ErrorType.ParanthesesCount => "Количество открывающихся/закрывающихся скобок не совпадает",
        ErrorType.ParanthesesCountClosing => "Закрывающихся скобок больше чем открывающихся",
        ErrorType.ParanthesesAfterClosing =>
            "После закрывающейся скобки должен быть арифметический знак или еще одна закрывающаяся скобка",
        ErrorType.ParanthesesAfterOpening => "После открывающейся скобки должна быть цифра или еще одна открывающаяся скобка",
        ErrorType.ParanthesesAfterKeyword => "После ключевого слова должна быть открывающаяся скобка",
        ErrorType.CurlyBracketsCount => "Количество открывающихся/закрывающихся фигурных скобок не совпадает",
        ErrorType.CurlyBracketsCountOpening => "Открывающихся фигурных скобок больше чем закрывающихся",
        ErrorType.CurlyBracketsCountClosing => "Закрывающихся фигурных скобок больше чем открывающихся",
        ErrorType.CurlyBracketsBeforeOpening =>
            "Перед открывающейся фигурной скобкой должен быть арифметический знак (если '[' не первый символ)",
        ErrorType.CurlyBracketsAfterClosing =>
            "После закрывающейся фигурной скобки должен быть арифметический знак (если ']' не последний символ)",
        _ => error.ToString(),
    };
}
