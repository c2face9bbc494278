/*
 * Holds colours as four floats for arithmetic and as four bytes for storage, with hex text as a
 * third form. TryParse unpacks hex digits into floats, while ToHex and ToString go through
 * Color32. That conversion clamps and rounds, so values outside 0 to 1 survive in Color but not in
 * bytes or text.
 */
using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and alpha, usually from 0 to 1.</summary>
public record struct Color
{
    public float r, g, b, a;

    public Color(float r, float g, float b, float a = 1)
    {
        this.r = r;
        this.g = g;
        this.b = b;
        this.a = a;
    }

    /// <summary>
    /// Transparent black: default leaves alpha at 0, whereas the constructor makes a colour opaque
    /// unless told otherwise.
    /// </summary>
    public static Color clear => default;
    public static Color white => new(1, 1, 1);
    public static Color black => new(0, 0, 0);
    public static Color gray => new(0.5f, 0.5f, 0.5f);
    public static Color red => new(1, 0, 0);
    public static Color green => new(0, 1, 0);
    public static Color blue => new(0, 0, 1);
    public static Color yellow => new(1, 1, 0);
    public static Color cyan => new(0, 1, 1);
    public static Color magenta => new(1, 0, 1);

    /// <summary>
    /// The operators treat alpha like the other channels and clamp nothing: white + white has alpha
    /// 2, and white * 0.5f is half transparent as well as gray.
    /// </summary>
    public static Color operator +(Color x, Color y) => new(x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a);
    public static Color operator -(Color x, Color y) => new(x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a);
    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);
    public static Color operator *(Color x, float factor) => new(x.r * factor, x.g * factor, x.b * factor, x.a * factor);
    public static Color operator *(float factor, Color x) => x * factor;
    public static implicit operator Vector4(Color x) => new(x.r, x.g, x.b, x.a);
    public static explicit operator Color(Vector4 x) => new(x.x, x.y, x.z, x.w);

    public static Color Lerp(Color from, Color to, float t) => LerpUnclamped(from, to, Mathf.Clamp01(t));
    public static Color LerpUnclamped(Color from, Color to, float t) => from + (to - from) * t;

    /// <summary>Reads RGB, RGBA, RRGGBB or RRGGBBAA, with or without a leading '#'.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // A failed parse still hands back white.
        color = white;
        if (text.StartsWith('#'))
            text = text[1..];
        // The length is taken without the '#', and eight hex digits are just what 32 bits hold.
        if (text.Length is not (3 or 4 or 6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, null, out uint value))
            return false;

        int bits = text.Length <= 4 ? 4 : 8;
        uint full = (1u << bits) - 1;
        // Without alpha digits, the colour moves up one place and the lowest is filled with ones,
        // which is opaque: F80 becomes F80F, read as 1, 0.533, 0, 1.
        if (text.Length is 3 or 6)
            value = value << bits | full;
        color = new Color(Channel(3), Channel(2), Channel(1), Channel(0));
        return true;

        // Place 0 is the lowest, alpha. Dividing by the largest value of a place makes both F and
        // FF exactly 1.
        float Channel(int place) => (value >> (place * bits) & full) / (float)full;
    }

    public readonly Color WithAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>RRGGBB or RRGGBBAA.</summary>
    public readonly string ToHex(bool alpha = false)
    {
        Color32 bytes = this;
        return alpha ? $"{bytes.r:X2}{bytes.g:X2}{bytes.b:X2}{bytes.a:X2}" : $"{bytes.r:X2}{bytes.g:X2}{bytes.b:X2}";
    }

    public override readonly string ToString() => "#" + ToHex(alpha: true);
}

/// <summary>A colour in four bytes, as pixels and vertices store it.</summary>
public record struct Color32
{
    public byte r, g, b, a;

    public Color32(byte r, byte g, byte b, byte a = 255)
    {
        this.r = r;
        this.g = g;
        this.b = b;
        this.a = a;
    }

    public static implicit operator Color32(Color x) => new(Byte(x.r), Byte(x.g), Byte(x.b), Byte(x.a));
    public static implicit operator Color(Color32 x) => new(x.r / 255f, x.g / 255f, x.b / 255f, x.a / 255f);

    /// <summary>
    /// The cast cuts off, so adding 0.5 rounds to the nearest byte: 0.5 gives 127.5 + 0.5 = 128.
    /// </summary>
    private static byte Byte(float channel) => (byte)(Mathf.Clamp01(channel) * 255 + 0.5f);
}
