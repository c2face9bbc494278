using System.Security.Cryptography;

namespace Game.Net;

/// <summary>Random keys and keyed hashes, for client and server. A hash without a key is null.</summary>
public static class SecurityUtils
{
    public const int KEY_SIZE = 32;
    public const int CHALLANGE_SIZE = 16;
    public const int SESSION_ID_SIZE = 32;
    public const int SESSION_KEY_SIZE = 32;
    public const int SALT_SIZE = 32;

    private const int LOGGED_LETTERS = 6, FINGERPRINT_BYTES = 6;

    public static PlayerKey GeneratePlayerKey(int clientId) => new() { clientId = clientId, key = GenerateBytes(KEY_SIZE) };

    public static uint GenerateRandomInt() => BitConverter.ToUInt32(GenerateBytes(sizeof(uint)));

    public static byte[] GenerateBytes(int count) => RandomNumberGenerator.GetBytes(count);

    public static string HexToString(byte[]? data) => Convert.ToHexString(data ?? []);

    public static byte[]? CalculateSHA(byte[]? key, byte[] data) => key == null ? null : HMACSHA1.HashData(key, data);

    public static byte[] CalculateSimpleSHA1Hash(byte[] data) => SHA1.HashData(data);

    public static byte[]? CalculateHMACSHA(byte[]? key, byte[] data) => key == null ? null : HMACSHA256.HashData(key, data);

    public static byte[] CalculateMD5(byte[] data) => MD5.HashData(data);

    /// <summary>HMAC-MD5, the signature of the wire.</summary>
    public static byte[]? CalculateHash(byte[]? key, ReadOnlySpan<byte> data) => key == null ? null : HMACMD5.HashData(key, data);

    public static byte[]? CalculateHash(byte[]? key, Stream stream)
    {
        if (stream.CanSeek)
            stream.Position = 0;
        return key == null ? null : HMACMD5.HashData(key, stream);
    }

    /// <summary>Takes the same time wherever the two differ. A missing hash equals nothing.</summary>
    public static bool CmpHash(byte[]? a, byte[]? b) => a != null && b != null && CryptographicOperations.FixedTimeEquals(a, b);

    /// <summary>The signature of a body as its header carries it.</summary>
    public static string Sign(byte[] key, ReadOnlySpan<byte> body) => Convert.ToBase64String(HMACMD5.HashData(key, body));

    /// <summary>False also for a header that is missing or no Base64.</summary>
    public static bool IsSigned(byte[] key, ReadOnlySpan<byte> body, string? header)
    {
        byte[] sent = new byte[HMACMD5.HashSizeInBytes];
        return Convert.TryFromBase64String(header ?? "", sent, out int length) && length == sent.Length
            && CmpHash(sent, CalculateHash(key, body));
    }

    /// <summary>
    /// Makes a session's key one that only the account's owner can work out. Otherwise whoever runs another server could pass the challenge
    /// on to a guest, and his answer back, and would have a session in his name.
    /// </summary>
    public static byte[] Bind(byte[] sessionKey, byte[] accountKey) => HMACSHA256.HashData(accountKey, sessionKey);

    /// <summary>Tells keys apart, and gives none away.</summary>
    public static string Fingerprint(byte[] key) => Convert.ToHexString(SHA256.HashData(key).AsSpan(0, FINGERPRINT_BYTES));

    /// <summary>As much of an id as a log may hold.</summary>
    public static string Abridge(string? id) => id?.Length > LOGGED_LETTERS ? id[..LOGGED_LETTERS] : id ?? "";
}
