/*
 * Holds the tuning values that TimeScaleManager reads through Instance each time it begins or ends
 * slow motion. The initial values below give a linear change over 0.1 seconds, and the asset
 * registers itself when it is enabled.
 */
namespace Game.Core;

/// <summary>How slow aiming is, and how fast a fast battle.</summary>
public sealed class TimeScaleSettings : Asset
{
    public const float USUAL_FAST_BATTLE_SCALE = 2;

    [Serialize] private Curve timeStopCurve = Curve.Linear(0, 0, 1, 1);
    [Serialize] private Curve timeRestoreCurve = Curve.Linear(0, 0, 1, 1);
    [Serialize] private float timeStopLength = 0.1f;
    [Serialize] private float timeRestoreLength = 0.1f;
    /// <summary>
    /// StopTime multiplies this by its coefficient, and the battle's speed comes on top: 0.25 with
    /// coefficient 2 in a battle of speed 2 runs at 1.
    /// </summary>
    [Serialize] private float timeScaleValue = 0.25f;
    [Serialize] private float fastBattleTimeScale = USUAL_FAST_BATTLE_SCALE;

    public static TimeScaleSettings Instance => SettingsAsset<TimeScaleSettings>.FromGameData("data/time_scale_settings.asset");

    public Curve TimeStopCurve => timeStopCurve;
    public Curve TimeRestoreCurve => timeRestoreCurve;
    public float TimeStopLength => timeStopLength;
    public float TimeRestoreLength => timeRestoreLength;

    /// <summary>The speed of slow motion.</summary>
    public float TimeScaleValue => timeScaleValue;

    public float FastBattleTimeScale { get => fastBattleTimeScale; set => fastBattleTimeScale = value; }

    protected override void OnEnable() => SettingsAsset<TimeScaleSettings>.Register(this);
}
