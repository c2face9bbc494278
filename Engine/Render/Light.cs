namespace Engine;

/// <summary>
/// Without a range a sun that shines along its +z; the first one counts. With a range a fire that lights the hulls near it;
/// the two strongest count.
/// </summary>
public sealed class Light : Component
{
    internal const string FIRE_0 = "e_Fire0", FIRE_1 = "e_Fire1";

    private static readonly List<Light> s_all = [];

    private double m_litAt;

    public static Color ambient { get; set; } = new(0.2f, 0.22f, 0.26f);
    public static float ambientIntensity { get; set; } = 1;

    /// <summary>The sun that counts.</summary>
    public static Light? sun => s_all.Find(static light => light.range <= 0);

    [Serialize] public Color color { get; set; } = Color.white;
    [Serialize] public float intensity { get; set; } = 1;
    [Serialize] public float range { get; set; }

    /// <summary>Seconds from being enabled until it has died down; 0 burns on.</summary>
    [Serialize] public float fade { get; set; }

    private float strength => fade > 0 ? intensity * Mathf.Clamp01(1 - (float)(Time.now - m_litAt) / fade) : intensity;

    /// <summary>Writes the values that lit shaders read.</summary>
    internal static void Publish()
    {
        Light? key = sun;
        Shader.SetGlobal("e_Ambient", ambient * ambientIntensity);
        Shader.SetGlobal("e_LightDir", key ? -key.transform.forward : Vector3.up);
        Shader.SetGlobal("e_LightColor", key ? key.color * key.strength : Color.black);
        Light? first = StrongestFire(null);
        PublishFire(FIRE_0, "e_FireColor0", first);
        PublishFire(FIRE_1, "e_FireColor1", first ? StrongestFire(first) : null);
    }

    /// <summary>Whether one of the published fires lights anything in a box of the world.</summary>
    internal static bool Reaches(in Bounds box) => Reaches(Shader.GetGlobal(FIRE_0), box) || Reaches(Shader.GetGlobal(FIRE_1), box);

    protected override void OnEnable()
    {
        m_litAt = Time.now;
        s_all.Add(this);
    }

    protected override void OnDisable() => s_all.Remove(this);

    /// <param name="fire">Its place, and its range.</param>
    private static bool Reaches(Vector4 fire, in Bounds box) =>
        fire.w > 0 && Vector3.Distance(box.ClosestPoint((Vector3)fire), (Vector3)fire) < fire.w;

    private static Light? StrongestFire(Light? besides)
    {
        (Light? Light, float Power) best = (null, 0);
        foreach (Light light in s_all)
        {
            if (light.strength * light.range > best.Power && !ReferenceEquals(light, besides))
                best = (light, light.strength * light.range);
        }
        return best.Light;
    }

    private static void PublishFire(string place, string color, Light? fire)
    {
        Shader.SetGlobal(place, fire
            ? (Vector4)fire.transform.position with { w = fire.range * MathF.Abs(fire.transform.worldScale.x) } : default);
        Shader.SetGlobal(color, fire ? fire.color * fire.strength : Color.clear);
    }
}
