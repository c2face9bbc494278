using System.Runtime.CompilerServices;

namespace Game.Foundation;

public static partial class StringCalculator
{
    /// <summary>Computes a formula in one pass: a sum of products of operands, where a group in parentheses is a sum again.</summary>
    private ref struct FormulaReader(ReadOnlySpan<char> text)
    {
        private const int MAX_FRACTION_DIGITS = 9;
        private const char END = '\0';

        private readonly ReadOnlySpan<char> m_text = text;
        private int m_index;

        public double ReadAll()
        {
            double value = ReadSum();
            return m_index == m_text.Length ? value : throw Malformed();
        }

        private static ArgumentException Malformed() => new("Probably IsValid() returns true, but expression not valid!");

        private static char At(ReadOnlySpan<char> text, int index) => (uint)index < (uint)text.Length ? text[index] : END;

        /// <summary>Blanks may stand between the digits and after them.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static double ReadDigits(ReadOnlySpan<char> text, ref int index, int maxDigits, out int digits)
        {
            double value = 0;
            for (digits = 0; At(text, index) is var next && (IsNumber(next) || IsBlank(next)); index++)
            {
                if (IsNumber(next) && digits < maxDigits)
                    (value, digits) = (value * 10 + (next - '0'), digits + 1);
            }

            return value;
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

        private double ReadOperand() => IsNumber(Peek()) ? ReadNumber() : ReadNested();

        private double ReadNested()
        {
            if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
                throw Malformed();

            switch (Peek())
            {
                case '(' or ',':
                    return ReadGroup();
                case '-':
                    m_index++;
                    return -ReadOperand();
                default:
                    m_index += GetKeywordLength(m_text, m_index, out int keyword);
                    return keyword < 0 ? ReadNumber() : ReadCall(keyword);
            }
        }

        /// <summary>A comma closes the first argument of a call and opens the second.</summary>
        private double ReadGroup()
        {
            char opener = m_text[m_index++];
            double value = ReadSum();
            if ((opener, Peek()) is not ((_, ')') or ('(', ',')))
                throw Malformed();

            m_index++;
            return value;
        }

        private double ReadCall(int keyword)
        {
            double first = ReadOperand();
            if (keyword < s_functions.Length)
                return s_functions[keyword](first);

            m_index--;
            return s_functions2[keyword - s_functions.Length](first, ReadOperand());
        }

        // Scales by repeated steps of 10, not by a power: balance tables rely on these values to the last bit.
        private double ReadNumber()
        {
            ReadOnlySpan<char> text = m_text;
            int index = m_index;
            double value = ReadDigits(text, ref index, int.MaxValue, out _);
            if (At(text, index) == '.')
            {
                index++;
                double fraction = ReadDigits(text, ref index, MAX_FRACTION_DIGITS, out int digits);
                for (; digits > 0; digits--)
                    fraction /= 10.0;
                value += fraction;
            }

            m_index = index;
            return At(text, index) is 'E' or 'e' ? ApplyExponent(value) : value;
        }

        private double ApplyExponent(double value)
        {
            m_index++;
            char sign = Peek() is '+' or '-' ? m_text[m_index++] : END;
            double exponent = ReadDigits(m_text, ref m_index, int.MaxValue, out _);
            if (exponent != 0 && sign == END)
                throw new ArgumentException();

            for (; exponent > 0 && value != 0 && double.IsFinite(value); exponent--)
                value = sign == '+' ? value * 10.0 : value / 10.0;
            return value;
        }
    }
}
