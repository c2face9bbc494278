/*
 * Turns a seed into a repeatable stream of 32-bit words. Seed fills the state, Next draws and
 * scrambles one word, and Twist renews the whole state once its words are used up.
 */
namespace Game.Foundation;

/// <summary>The 32-bit generator MT19937. Not safe for several threads.</summary>
public sealed class MersenneTwister
{
    private const int WORDS = 624;
    private const int MIDDLE = 397;

    private readonly uint[] m_state = new uint[WORDS];
    private int m_next;

    public MersenneTwister(uint seed) => Seed(seed);

    public void Seed(uint seed)
    {
        m_state[0] = seed;
        for (uint i = 1; i < WORDS; i++)
            m_state[i] = 1812433253 * (m_state[i - 1] ^ (m_state[i - 1] >> 30)) + i;
        // Marks the state as used up, so the first draw twists it.
        m_next = WORDS;
    }

    public uint Next()
    {
        if (m_next == WORDS)
            Twist();

        uint word = m_state[m_next++];
        word ^= word >> 11;
        word ^= (word << 7) & 0x9D2C5680;
        word ^= (word << 15) & 0xEFC60000;
        return word ^ (word >> 18);
    }

    private void Twist()
    {
        for (int i = 0; i < WORDS; i++)
        {
            uint joined = (m_state[i] & 0x80000000) | (m_state[(i + 1) % WORDS] & 0x7FFFFFFF);
            // Works in place: from i = 227 on, (227 + 397) % 624 = 0, it mixes in words already
            // renewed.
            m_state[i] = m_state[(i + MIDDLE) % WORDS] ^ (joined >> 1) ^ ((joined & 1) * 0x9908B0DF);
        }

        m_next = 0;
    }
}
