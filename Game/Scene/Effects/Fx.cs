namespace Game.Scene;

/// <summary>What all effects do alike: appear, attach, fall silent, fade, shake the camera.</summary>
public static class Fx
{
    /// <summary>For whatever can change a hit. Mere looks draw from <see cref="Rng"/>, or one spark more would change the battle.</summary>
    public static SeededRandom HitRandom { get; } = new(nameof(HitRandom));

    /// <summary>Counts the shots, effects and floating texts that have appeared.</summary>
    public static int Spawned { get; private set; }

    /// <summary>An active copy in the folder of the battle's effects; null without a template.</summary>
    public static T? Spawn<T>(T? template, Vector3 position = default, Quaternion? rotation = null) where T : EngineObject
    {
        if (!template)
            return null;

        T copy = EngineObject.Clone(template, SceneFolder.GetForBattleEffects());
        SceneObject root = ObjectOf(copy);
        root.transform.position = position;
        root.transform.rotation = rotation ?? Quaternion.identity;
        Reveal(root);
        return copy;
    }

    /// <summary>An active copy at the origin of a parent, whose scale it takes; null without either.</summary>
    public static T? SpawnUnder<T>(T? template, Transform? parent) where T : EngineObject
    {
        if (!template || !parent)
            return null;

        T copy = EngineObject.Clone(template, parent);
        SceneObject root = ObjectOf(copy);
        root.transform.Reset();
        Reveal(root);
        return copy;
    }

    /// <summary>Like <see cref="SpawnUnder"/>, but the copy is as large in the world as its template.</summary>
    public static T? Attach<T>(T? template, Transform? parent) where T : EngineObject
    {
        if (!parent || Spawn(template, parent.position) is not { } copy)
            return null;

        Stick(ObjectOf(copy).transform, parent);
        return copy;
    }

    /// <summary>Moves an effect to the origin of a parent and keeps its size in the world.</summary>
    public static void Stick(Transform effect, Transform parent)
    {
        effect.SetParent(parent);
        effect.localPosition = Vector3.zero;
        effect.localRotation = Quaternion.identity;
    }

    /// <summary>A hit effect that rides on the struck unit. It starts at scale 0, from which its own clip grows it.</summary>
    public static void GrowOn(SceneObject? template, Unit unit)
    {
        if (SpawnUnder(template, unit.GetTransform()) is { } effect)
            effect.transform.localScale = Vector3.zero;
    }

    /// <summary>A hit effect that looks back along the way of a shot.</summary>
    public static void ShowImpact(SceneObject? template, Vector3 position, Transform shot) =>
        Spawn(template, position, Quaternion.LookRotation(-shot.forward));

    public static SceneObject ObjectOf(EngineObject effect) => effect as SceneObject ?? ((Component)effect).obj;

    /// <summary>Destroys the whole object of an effect, if it is still there.</summary>
    public static void Remove(EngineObject? effect, float delay = 0)
    {
        if (effect)
            EngineObject.Destroy(ObjectOf(effect), delay);
    }

    public static void SetActive(EngineObject? effect, bool active)
    {
        if (effect)
            ObjectOf(effect).SetActive(active);
    }

    public static void SetEmitting(List<ParticleSystem> systems, bool emitting)
    {
        foreach (ParticleSystem system in systems)
            system.Alive()?.emitting = emitting;
    }

    public static void Silence(SceneObject effect) => effect.InChildren<AudioSource>()?.enabled = false;

    /// <summary>Of copies that start together only the middle one is heard.</summary>
    public static void SilenceUnlessMiddle(SceneObject effect, int index, int count)
    {
        if (index != count / 2)
            Silence(effect);
    }

    /// <summary>Plays a state and shows its first pose in this very frame.</summary>
    public static void PlayNow(Animator? animator, string state)
    {
        if (animator && state != "")
            animator.PlayAtOnce(state);
    }

    /// <summary>Lets a trail and those below it fade, and then destroys the effect that they belong to.</summary>
    public static void FadeAndRemove(Component effect, TrailRenderer? trail, float seconds)
    {
        foreach (TrailRenderer band in trail.Alive()?.All<TrailRenderer>() ?? [])
            KzTween.ColorTo(band, nameof(band.tint), band.tint.WithAlpha(0), seconds);
        Remove(effect, seconds);
    }

    public static void Shake(ShakeConfig config, int chancePercent = 100)
    {
        if (Rng.Range(0, 100) < chancePercent)
            CameraManager.Instance.BattleCamera.Alive()?.Shake(config);
    }

    /// <summary>Has a new effect make at once what it will need, so that the frames of its life allocate nothing.</summary>
    internal static void Welcome(SceneObject effect)
    {
        Spawned++;
        using var animators = new Borrowed<Animator>();
        effect.All(animators.list, inactive: true);
        foreach (Animator animator in animators.list)
            animator.BindAhead();
    }

    /// <summary>
    /// The rules run after the frame's animators, so a new effect would else be drawn once without its clip's first pose.
    /// </summary>
    private static void Reveal(SceneObject effect)
    {
        effect.SetActive(true);
        Welcome(effect);
        using var animators = new Borrowed<Animator>();
        effect.All(animators.list);
        foreach (Animator animator in animators.list)
            animator.Advance(float.Epsilon);
    }
}
