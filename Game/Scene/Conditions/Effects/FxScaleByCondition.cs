namespace Game.Scene;

/// <summary>Changes its size and its rate of particles as the holder of a templar perk is worn down.</summary>
public sealed class FxScaleByCondition : Component
{
    [Serialize] private Transform? m_target;
    [Serialize] private Param m_trScale = new();
    [Serialize] private Param m_psRate = new();

    private ParticleSystem? m_particles;

    public Unit? Owner { get; private set; }

    public void Action(Unit owner)
    {
        Transform target = m_target ? m_target : transform;
        if (owner != Owner)
        {
            Owner = owner;
            m_particles = target.Get<ParticleSystem>();
            m_trScale.StartValue = target.localScale.x;
            m_psRate.StartValue = m_particles?.rate ?? 0;
        }

        OnFrame();
    }

    protected override void OnFrame()
    {
        if (Owner is not { IsDead: false } owner || !owner.Conditions.Has(ConditionType.TemplarPerk))
            return;

        float whole = owner.GetIntegrity();
        if (m_trScale.Enabled)
            (m_target ? m_target : transform).localScale = Vector3.one * m_trScale.At(whole);
        if (m_psRate.Enabled)
            m_particles?.rate = m_psRate.At(whole);
    }

    /// <summary>A number that runs from the template's, on an unharmed ship, to <see cref="Value"/> on a dying one.</summary>
    public sealed class Param
    {
        [Serialize] public bool Enabled { get; set; }
        [Serialize] public float Value { get; set; } = 1;
        public float StartValue { get; set; }

        public float At(float whole) => Mathf.Lerp(Value, StartValue, whole);
    }
}
