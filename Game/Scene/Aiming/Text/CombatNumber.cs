namespace Game.Scene;

/// <summary>The amount that a floating text tells of.</summary>
/// <param name="Value">At least 1.</param>
/// <param name="Share">Of all that its ship can take.</param>
/// <param name="Write">Puts it into words.</param>
public readonly record struct CombatNumber(long Value, float Share, Func<long, string> Write)
{
    private const float SMALL_SHARE = 0.06f, LARGE_SHARE = 0.35f;
    private const float LEAST_SIZE = 0.62f, GREATEST_SIZE = 1.5f;

    /// <summary>Small ones join the number that stands already.</summary>
    public bool IsSmall => Share < SMALL_SHARE;

    public string Text => Write(Value);

    /// <summary>Beside others of its kind, so that one sees at once which hit counted.</summary>
    public float Size => Mathf.Lerp(LEAST_SIZE, GREATEST_SIZE, MathF.Sqrt(Mathf.Clamp01(Share / LARGE_SHARE)));

    public static CombatNumber operator +(CombatNumber one, CombatNumber more) =>
        one with { Value = one.Value + more.Value, Share = one.Share + more.Share };
}
