namespace Game.UI;

/// <summary>Holds one light of each kind, and hands the pointer on to those that are lit.</summary>
public sealed class FocusEffectController : Component
{
    [Serialize] private List<EffectByType> m_effects = [];

    // Worked out when first asked for: the window around it wakes before it.
    private Dictionary<FocusEffectType, SceneObject>? m_effectsByType;
    private List<FocusEffect>? m_focusEffects;

    public static IReadOnlyList<FocusEffectType> EffectTypes { get; } = [.. Enum.GetValues<FocusEffectType>().Order()];

    /// <summary>A later one of the same kind wins.</summary>
    private Dictionary<FocusEffectType, SceneObject> EffectsByType =>
        m_effectsByType ??= m_effects.GroupBy(entry => entry.m_type).ToDictionary(kind => kind.Key, kind => kind.Last().m_effect);

    private List<FocusEffect> FocusEffects =>
        m_focusEffects ??= [.. m_effects.Select(entry => entry.m_effect.Get<FocusEffect>()).OfType<FocusEffect>()];

    public FocusEffect? GetEffect(FocusEffectType type)
    {
        if (type == FocusEffectType.Invalid)
            return null;
        if (EffectsByType.TryGetValue(type, out SceneObject? effect))
            return effect.Get<FocusEffect>();

        KzLog.Error($"Get focus effect '{type}' failed");
        return null;
    }

    /// <summary>Whether there is a light of that kind: asking for one that is lacking is reported.</summary>
    public bool Has(FocusEffectType type) => EffectsByType.ContainsKey(type);

    public void SetActive(FocusEffectType type, bool active) => EffectsByType.GetValueOrDefault(type)?.SetActive(active);

    public void HideAll()
    {
        foreach (FocusEffectType type in EffectTypes)
            SetActive(type, false);
    }

    public bool IsAllEffectsHiding() => FocusEffects.TrueForAll(effect => !effect.obj.active || effect.Hiding);

    /// <summary>Also one that is a mere picture.</summary>
    public bool IsAnyEffectActive() => m_effects.Exists(static entry => entry.m_effect.active);

    public void OnButtonPress(SceneObject target, bool state) => ForActive(effect => effect.OnButtonPress(target, state));

    public void OnButtonClick(SceneObject target) => ForActive(effect => effect.OnButtonClick(target));

    public void OnButtonDrag(SceneObject target, Vector2 delta) => ForActive(effect => effect.OnButtonDrag(target, delta));

    public void OnButtonDrop(SceneObject target, SceneObject dropped) => ForActive(effect => effect.OnButtonDrop(target, dropped));

    /// <summary>Whether any light took the press.</summary>
    public bool EmulateButtonPress(bool state)
    {
        bool taken = false;
        ForActive(effect => taken |= effect.EmulatePress(state));
        return taken;
    }

    public void EmulateButtonClick() => ForActive(effect => effect.EmulateClick());

    private void ForActive(Action<FocusEffect> act)
    {
        // A click may end one of them.
        foreach (FocusEffect effect in FocusEffects.FindAll(static effect => effect.obj.active))
            act(effect);
    }

    public sealed class EffectByType
    {
        [Serialize] public FocusEffectType m_type;
        [Serialize] public SceneObject m_effect = null!;
    }
}
