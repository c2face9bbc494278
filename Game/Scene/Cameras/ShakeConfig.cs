namespace Game.Scene;

/// <summary>How an effect shakes the camera: amplitudes in world units, and real seconds.</summary>
public sealed class ShakeConfig
{
    [Serialize] public float ShakeX = 1;
    [Serialize] public float ShakeY = 1;
    [Serialize] public float ShakeTime = 1;

    /// <summary>The player's option. Saved as a number.</summary>
    public enum ShakeStrength { Default = 0, Small = 1, Disabled = 2 }

    public static Vector2 GetMultiplier(ShakeStrength strength) =>
        Vector2.one * strength switch { ShakeStrength.Default => 0.85f, ShakeStrength.Small => 0.35f, _ => 0 };

    public static ShakeStrength GetNextValue(ShakeStrength strength) =>
        strength == ShakeStrength.Disabled ? ShakeStrength.Default : strength + 1;

    public static string GetButtonText(ShakeStrength strength) => TextStorage.GetText($"OptionsWindow_Shake{strength}");
}
