/*
 * Computes a formula while reading it once from left to right, by recursive descent and without
 * building a token list. ReadAll starts ReadSum, which gets its terms from ReadProduct, which gets
 * its factors from ReadOperand; ReadNested takes over where no digit comes next and leads back to
 * ReadSum through ReadGroup. The methods share m_index, the position of the next character to
 * read. Syntax beyond plain arithmetic, and text that can't be read, lead to Check, which
 * validates the whole text at most once per reader.
 */
using System.Runtime.CompilerServices;

namespace Game.Foundation;

public static partial class StringCalculator
{
    /// <summary>Computes a formula in one pass: a sum of products of operands, where a group in parentheses is a sum again.</summary>
    /// <param name="mustCheck">
    /// Plain numbers, the four signs and parentheses that can be read to their end have passed the check by that alone.
    /// So it runs only when the reader meets anything else, and before that has an effect.
    /// </param>
    private ref struct FormulaReader(ReadOnlySpan<char> text, bool mustCheck)
    {
        /// <summary>
        /// Nine digits keep the int in ReadFraction at 999,999,999 or less; a tenth could overflow
        /// it.
        /// </summary>
        private const int MAX_FRACTION_DIGITS = 9;
        private const char END = '\0';

        private readonly ReadOnlySpan<char> m_text = text;
        private int m_index;
        private bool m_mustCheck = mustCheck;

        public double ReadAll()
        {
            double value = ReadSum();
            // Peek has already passed trailing blanks, so an index short of the end means a
            // character that no rule took, such as the last one in (1)).
            return m_index == m_text.Length ? value : throw Malformed();
        }

        /// <summary>
        /// The cast to uint makes a negative index huge, so one comparison covers both ends. A real
        /// END inside the text is not taken for the end, because ReadAll compares the index with
        /// the length.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static char At(ReadOnlySpan<char> text, int index) => (uint)index < (uint)text.Length ? text[index] : END;

        /// <summary>Blanks may stand between the digits and after them.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static double ReadWhole(ReadOnlySpan<char> text, ref int index)
        {
            double value = 0;
            for (; (uint)index < (uint)text.Length; index++)
            {
                if (IsNumber(text[index]))
                    value = value * 10 + (text[index] - '0');
                else if (!IsBlank(text[index]))
                    break;
            }

            return value;
        }

        // Scales by repeated steps of 10, not by a power: balance tables rely on these values to the last bit.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static double ReadFraction(ReadOnlySpan<char> text, ref int index, out bool isEmpty)
        {
            int number = 0, digits = 0;
            for (; (uint)index < (uint)text.Length; index++)
            {
                // Digits after the ninth are passed over without effect. For 2.05 this leaves
                // number 5 and digits 2, and two divisions by 10 give 0.05.
                if (IsNumber(text[index]) && digits < MAX_FRACTION_DIGITS)
                {
                    number = number * 10 + (text[index] - '0');
                    digits++;
                }
                else if (!IsNumber(text[index]) && !IsBlank(text[index]))
                {
                    break;
                }
            }

            isEmpty = digits == 0;
            double value = number;
            for (; digits > 0; digits--)
                value /= 10.0;
            return value;
        }

        private void Check()
        {
            // IsValid has to run before LastError is read, since it stores the fault that the
            // message comes from.
            if (m_mustCheck && !IsValid(m_text))
                throw new ArgumentException("Expression not vaild! " + LastError);
            m_mustCheck = false;
        }

        private ArgumentException Malformed()
        {
            // Check may throw first, with the precise fault; the general message remains for text
            // that passes validation or is read with the check switched off.
            Check();
            return new ArgumentException("Probably IsValid() returns true, but expression not valid!");
        }

        /// <summary>Moves on to the next character that is no blank, and tells it.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private char Peek()
        {
            while (IsBlank(At(m_text, m_index)))
                m_index++;
            return At(m_text, m_index);
        }

        private double ReadSum()
        {
            double value = ReadProduct();
            while (Peek() is ('+' or '-') and var sign)
            {
                m_index++;
                // The value so far is the left operand, so 10-4-3 is (10-4)-3 = 3.
                value = sign == '+' ? value + ReadProduct() : value - ReadProduct();
            }

            return value;
        }

        private double ReadProduct()
        {
            double value = ReadOperand();
            while (Peek() is ('*' or '/') and var sign)
            {
                m_index++;
                value = sign == '*' ? value * ReadOperand() : value / ReadOperand();
            }

            return value;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private double ReadOperand() => IsNumber(Peek()) ? ReadNumber() : ReadNested();

        private double ReadNested()
        {
            // Nesting recurses, and a stack overflow would end the process. Too deep a formula
            // therefore ends in an ArgumentException.
            if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
                throw Malformed();

            // A plain group needs no validation; a keyword, a minus sign, a leading dot or an
            // unknown character does, before it has any effect.
            if (Peek() != '(')
                Check();

            switch (Peek())
            {
                // A comma arrives here when ReadCall asks for a second argument.
                case '(' or ',':
                    return ReadGroup();
                case '-':
                    m_index++;
                    return -ReadOperand();
                default:
                    // Without a keyword the length is 0 and the index stays put. ReadNumber then
                    // reads .5 as 0.5, while an unknown character yields 0 and stays unread, for a
                    // caller to reject.
                    m_index += GetKeywordLength(m_text, m_index, out int keyword);
                    return keyword < 0 ? ReadNumber() : ReadCall(keyword);
            }
        }

        /// <summary>A comma closes the first argument of a call and opens the second.</summary>
        private double ReadGroup()
        {
            char opener = m_text[m_index++];
            double value = ReadSum();
            // A comma may end a group opened by a bracket, but not one opened by a comma. Whether
            // the group belongs to a function of two arguments is left to the validation.
            if ((opener, Peek()) is ('(', ','))
                Check();
            else if (Peek() != ')')
                throw Malformed();

            m_index++;
            return value;
        }

        private double ReadCall(int keyword)
        {
            double first = ReadOperand();
            if (keyword < s_functions.Length)
                return s_functions[keyword](first);

            // ReadGroup has stepped past the comma, and this goes back onto it so that ReadOperand
            // sees it as an opener. In pow(2,3) the first read takes "(2," and the second ",3)".
            // The keyword pow has index 13, which becomes 0 in s_functions2.
            m_index--;
            return s_functions2[keyword - s_functions.Length](first, ReadOperand());
        }

        private double ReadNumber()
        {
            ReadOnlySpan<char> text = m_text;
            int index = m_index;
            double value = ReadWhole(text, ref index);
            if (At(text, index) == '.')
            {
                index++;
                value += ReadFraction(text, ref index, out bool isEmpty);
                if (isEmpty)
                    Check();
            }

            m_index = index;
            return At(text, index) is 'E' or 'e' ? ApplyExponent(value) : value;
        }

        private double ApplyExponent(double value)
        {
            Check();
            m_index++;
            char sign = Peek() is '+' or '-' ? m_text[m_index++] : END;
            double exponent = ReadWhole(m_text, ref m_index);
            // An exponent needs its sign: 2E+3 is read, 2E3 throws.
            if (exponent != 0 && sign == END)
                throw new ArgumentException();

            // Stopping at 0 or infinity bounds the loop, however large the exponent is: 1E-999999
            // ends as soon as the value has shrunk to 0.
            for (; exponent > 0 && value != 0 && double.IsFinite(value); exponent--)
                value = sign == '+' ? value * 10.0 : value / 10.0;
            return value;
        }
    }
}
