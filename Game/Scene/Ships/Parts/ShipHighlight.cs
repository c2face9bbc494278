/*
 * Shows a ship's part in target choice by writing one brightness value to the hull's material and
 * by colouring or switching off its outline. Set stores the type, has Show apply it and then
 * raises OnSet; the constructor ends in the same path, so a ship begins at normal brightness
 * without an outline. Dispose stops the swing and drops material and outline, after which Set
 * still stores the type but changes nothing on the hull.
 */
namespace Game.Scene;

/// <summary>A hull's brightness and outline while the player chooses a target.</summary>
public sealed class ShipHighlight : IDisposable
{
    private const string INTENSITY = "_Intensity";
    private const float OUTLINE_WIDTH = 0.003f;
    private const float DARK = 0.3f;
    private const float LIGHT = 1.5f;

    private readonly int m_tweenId = KzTween.GetRandomId();
    private Material? m_materialInstance;
    private FxOutline? m_outline;
    private Type m_type;

    public ShipHighlight(ShipBehaviour ship, Material? materialInstance)
    {
        m_materialInstance = materialInstance;
        m_outline = ship.Get<FxOutline>();
        m_outline?.Width = OUTLINE_WIDTH;
        Set(Type.Default);
    }

    /// <summary>Raised by every <see cref="Set"/>, also one that changes nothing.</summary>
    public event Action<Type>? OnSet;

    public enum Type { Default = 0, Enemy = 1, Ally = 2, Dark = 3, Light = 4 }

    public Type Get() => m_type;

    public void Set(Type type)
    {
        // Default is applied even when it is already stored: m_type starts out as Default, so the
        // constructor's call would else leave the hull untouched.
        if (type == Type.Default || type != m_type)
            Show(m_type = type);

        OnSet?.Invoke(type);
    }

    /// <summary>Swings a value of the hull's material to and fro in real time, until the ship is gone.</summary>
    public void TweenPingPong(string memberName, float minValue, float maxValue, float changeTime)
    {
        double start = Time.real;
        // With a changeTime of 0.5 the value is halfway after 0.25 s, at maxValue after 0.5 s and
        // back at minValue after 1 s.
        KzTween.Custom(m_tweenId, float.MaxValue, 0, true, onUpdate: (_, _) =>
            m_materialInstance?.Set(memberName,
                Mathf.Lerp(minValue, maxValue, Mathf.PingPong((float)(Time.real - start) / changeTime, 1))));
    }

    public void Dispose()
    {
        KzTween.Stop(m_tweenId);
        m_materialInstance = null;
        m_outline = null;
        OnSet = null;
    }

    private void Show(Type type)
    {
        m_materialInstance?.Set(INTENSITY, type switch { Type.Dark => DARK, Type.Light => LIGHT, _ => 1 });
        if (!m_outline)
            return;

        m_outline.enabled = type is Type.Enemy or Type.Ally;
        if (m_outline.enabled)
            m_outline.Color1 = type == Type.Enemy ? BattleSettings.Instance.Highlight.EnemyColor
                : BattleSettings.Instance.Highlight.AllyColor;
    }
}
