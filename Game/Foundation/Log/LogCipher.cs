using System.Security.Cryptography;
using System.Text;

namespace Game.Foundation;

/// <summary>Encrypts log messages with AES-256 in CBC mode, as <c>ciphertext??initialisation vector</c>, both in Base64.</summary>
public sealed class LogCipher : IDisposable
{
    private const string KEY_PREF = "log_key";
    private const string SEPARATOR = "??";
    private const int KEY_BYTES = 32;
    private const int BLOCK_BYTES = 16;

    private static readonly UTF8Encoding s_strictUtf8 = new(false, throwOnInvalidBytes: true);

    private readonly Aes m_aes = Aes.Create();

    public LogCipher(byte[] key) => m_aes.Key = key;

    /// <summary>The cipher with this installation's key, which is made at the first call and kept in the preferences.</summary>
    public static LogCipher ForThisPlayer()
    {
        byte[] key = new byte[KEY_BYTES];
        if (!Convert.TryFromBase64String(Prefs.Get(KEY_PREF, ""), key, out int length) || length != KEY_BYTES)
        {
            RandomNumberGenerator.Fill(key);
            Prefs.Set(KEY_PREF, Convert.ToBase64String(key));
            Prefs.Save();
        }

        return new LogCipher(key);
    }

    public string Encrypt(string? message)
    {
        if (string.IsNullOrEmpty(message))
            return "";

        Span<byte> vector = stackalloc byte[BLOCK_BYTES];
        RandomNumberGenerator.Fill(vector);
        byte[] encrypted = m_aes.EncryptCbc(Encoding.UTF8.GetBytes(message), vector, PaddingMode.ISO10126);
        return Convert.ToBase64String(encrypted) + SEPARATOR + Convert.ToBase64String(vector);
    }

    /// <summary>A line of a log file with its message in plain text. A line that this key can't read comes back unchanged.</summary>
    public string DecryptLine(string line)
    {
        int start = line.LastIndexOf(LogEntry.MESSAGE_SEPARATOR, StringComparison.Ordinal) + LogEntry.MESSAGE_SEPARATOR.Length;
        if (start < LogEntry.MESSAGE_SEPARATOR.Length || line[start..].Split(SEPARATOR) is not [string encrypted, string vector])
            return line;

        try
        {
            byte[] plain = m_aes.DecryptCbc(Convert.FromBase64String(encrypted), Convert.FromBase64String(vector), PaddingMode.ISO10126);
            return line[..start] + s_strictUtf8.GetString(plain);
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentException)
        {
            return line;
        }
    }

    public void Dispose() => m_aes.Dispose();
}
