/*
 * Carries a clip with its volume and fade times from the table, where SoundData.Load fills it in,
 * to SoundManager, which plays it.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Scene;

/// <summary>A loaded sound with the way it is to be played.</summary>
public sealed class Sound
{
    public AudioClip? Clip { get; set; }
    public string ClipPath { get; set; } = "";
    /// <summary>
    /// Clamped to 0..1, so 1.5 is kept as 1.
    /// </summary>
    public float Volume { get; set => field = Mathf.Clamp01(value); } = 1;
    public float VolumeModifier { get; set => field = Mathf.Clamp01(value); } = 1;
    public float FadeInDuration { get; set => field = MathF.Max(0, value); }
    public float FadeOutDuration { get; set => field = MathF.Max(0, value); }

    /// <summary>Its place in the mix.</summary>
    public SoundRank Rank { get; init; }

    [MemberNotNullWhen(true, nameof(Clip))]
    public bool IsValid => Clip;

    /// <summary>
    /// A null source gives no clip, volume 1 and no fades, which is what Reset relies on.
    /// </summary>
    public void Copy(Sound? other)
    {
        Clip = other?.Clip;
        Volume = other?.Volume ?? 1;
        FadeInDuration = other?.FadeInDuration ?? 0;
        FadeOutDuration = other?.FadeOutDuration ?? 0;
    }

    public void Reset() => Copy(null);
}
