using System.Security.Cryptography;
using System.Text;

namespace Game.Foundation;

/// <summary>HMAC-MD5 under its owner's key. MD5 is part of the wire and save formats here, not a protection.</summary>
public sealed class Hash
{
    private byte[] m_key = RandomNumberGenerator.GetBytes(64);

    /// <summary>Random until it is set.</summary>
    public byte[] Key
    {
        set => m_key = [.. value];
    }

    /// <summary>The unkeyed MD5 of the text as ASCII, in Base64; empty for null.</summary>
    public static string CalculateHash(string? data) =>
        data == null ? "" : Convert.ToBase64String(MD5.HashData(Encoding.ASCII.GetBytes(data)));

    public byte[] CalculateHash(byte[] data) => CalculateHash(data, data.Length);

    public byte[] CalculateHash(byte[] data, int length) => HMACMD5.HashData(m_key, data.AsSpan(0, length));
}
