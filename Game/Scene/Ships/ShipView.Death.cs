namespace Game.Scene;

// Most ships burst at once. Titans and destroyers go down slowly, under an animator of their own.
public partial class ShipView
{
    /// <summary>The shield of a ship for which the templates of great deaths have their size, and how far they grow beyond.</summary>
    private const float DEATH_EFFECT_REACH = 7.5f, GREATEST_DEATH = 2.5f;

    [Serialize] private AnimatorController? m_deathAnimatorController;

    private SceneObject? m_deathEffect;

    /// <summary>Takes the model out of sight. Routines and floating texts go on.</summary>
    public void Hide()
    {
        m_behaviour.obj.SetActive(false);
        enabled = false;
    }

    public IEnumerator Hide(float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);

        Hide();
    }

    /// <summary>
    /// Takes the ship off the battlefield. One that is still going down burns on where it is, also when its wave is replaced.
    /// </summary>
    public void LeaveField()
    {
        if (m_deathEffect)
        {
            transform.SetParent(SceneFolder.GetForBattleEffects());
            StartRoutine(DestroyAfterDeath());
        }
        else
        {
            Destroy(obj);
        }
    }

    public virtual void OnDeath()
    {
        // A wreck that takes its time would catch the shots meant for those behind it.
        foreach (ColliderEventListener listener in m_behaviour.Root.Physics)
            listener.Collider?.enabled = false;

        if (GetCursor() is { } cursor && ReferenceEquals(cursor.Owner, this))
            cursor.Hide();

        ReturnFromAbilityCast();
        KzTween.Stop(transform, KzTween.Type.MoveTo);
        HapticFeedback.Core.Instance.Impact(Ship?.Side == BattleSide.Defender ? ImpactType.Heavy : ImpactType.Light);
        PlayDeathEffect();
    }

    protected virtual void PlayDeathEffect()
    {
        BattleSettings settings = BattleSettings.Instance;
        if (m_deathAnimatorController && Ship?.HasTag(UnitTags.Type.TitanDeathAnim) == true)
        {
            float length = PlayDeathClip(m_deathAnimatorController);
            if (CreateDeathEffect(settings.TitanDeathEffect))
            {
                PlayDeathSound(SoundPrefabType.BossDeath);
                StartRoutine(Hide(length));
            }
            else
            {
                StartRoutine(ExplodeAfter(length));
            }
        }
        else if (m_deathAnimatorController && Ship?.HasTag(UnitTags.Type.Destroyer) == true && settings.DestroyerDeathEffect)
        {
            PlayDeathClip(m_deathAnimatorController);
            CreateDeathEffect(settings.DestroyerDeathEffect);
            PlayDeathSound(SoundPrefabType.DestroyerDeath);
            Hide();
        }
        else
        {
            Explode();
        }
    }

    /// <summary>As large as its ship deserves.</summary>
    protected bool CreateDeathEffect(SceneObject? template)
    {
        m_deathEffect = BattleSettings.CreateEffect(template, transform);
        m_deathEffect?.transform.localScale *= Math.Clamp(m_shieldSize * m_behaviour.Scale / DEATH_EFFECT_REACH, 1, GREATEST_DEATH);
        return m_deathEffect;
    }

    /// <summary>Hands the model over to a death controller; answers the length of its first state.</summary>
    protected float PlayDeathClip(AnimatorController controller)
    {
        m_behaviour.Animator.Alive()?.enabled = false;
        SetEnginesActive(false);
        Animator animator = GetOrAdd<Animator>();
        animator.controller = controller;
        return animator.state.length;
    }

    protected void PlayDeathSound(SoundPrefabType type) => BattleSettings.CreateEffect(LoadSound(type), transform);

    private void ChooseDeath()
    {
        if (Ship?.HasTag(UnitTags.Type.Destroyer) == true)
            m_deathAnimatorController = BattleSettings.Instance.DestroyerDeathAnimatorController;
        else if (Ship?.HasTag(UnitTags.Type.TitanDeathAnim) == true)
            m_deathAnimatorController = BattleSettings.Instance.TitanDeathAnimatorController;
    }

    private IEnumerator DestroyAfterDeath()
    {
        while (m_deathEffect)
            yield return null;

        Destroy(obj);
    }

    private IEnumerator ExplodeAfter(float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);

        Explode();
    }

    private void Explode()
    {
        Transform model = m_behaviour.transform;
        Transform folder = SceneFolder.GetForBattleEffects();
        Hide();
        FxExplosion? template = BattleSettings.Instance.ExplosionPrefab;
        FxExplosion? explosion =
            BattleSettings.CreateEffect(template, folder, model.position, model.rotation, Vector3.one * m_behaviour.Scale);
        explosion?.Explode(null);
        explosion?.InChildren<TornHull>(inactive: true)?.Show(m_behaviour.ShipRenderer);
    }
}
