namespace Game.Scene;

/// <summary>The view of a condition that keeps one effect from its beginning to its end.</summary>
public abstract class EffectConditionView<TEffect>(ConditionBase logic) : ConditionBaseVirtualView(logic) where TEffect : EngineObject
{
    /// <summary>Null before the beginning and after the end, when a last frame update may still come.</summary>
    public TEffect? Effect { get => field.Alive(); private set; }

    protected static BattleSettings Settings => BattleSettings.Instance;

    public override void OnBegin() => Effect ??= Create();

    public override void OnEnd()
    {
        if (Effect is { } effect)
            Remove(effect);
        Effect = null;
    }

    /// <summary>Null where the template is unset or the ship is gone.</summary>
    protected abstract TEffect? Create();

    protected virtual void Remove(TEffect effect) => Fx.Remove(effect);
}
