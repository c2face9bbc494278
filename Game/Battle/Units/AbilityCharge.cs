namespace Game.Battle;

public enum AbilityChargeState { NotAvailable = 0, Available = 1, Preparing = 2, Activated = 3 }

/// <summary>The cooldown of one ability: a clock of whole microseconds with a state.</summary>
public sealed class AbilityCharge
{
    public const double TIME_MULT = 1_000_000.0;

    /// <summary>A charge no longer than this is immediate: full at once and never consumed.</summary>
    public const float MinTimeForImmediateCharge = 0.001f;

    private static readonly SeededRandom s_random = new("ChargeSpeed");

    private readonly Unit? m_owner;
    private readonly AbilityTags? m_abilityTags;
    private readonly long m_commonTime;
    private readonly int m_maxCharges;
    private readonly StateChangedEventHandler? m_onStateChanged;
    private AbilityChargeState m_state;
    private long m_time;
    private long m_currentTime;
    private int m_charges;
    private float m_speedRandomizedCoef = 1;

    /// <param name="owner">The unit whose conditions set the speed.</param>
    /// <param name="type">The type of the ability.</param>
    /// <param name="abilityTags">Its tags.</param>
    /// <param name="firstTime">Seconds until the first use; 0 for as long as every other.</param>
    /// <param name="time">Seconds between two uses.</param>
    /// <param name="maxCharges">How often it can be activated; 0 for no limit.</param>
    /// <param name="onStateChanged">Told of every change of state.</param>
    public AbilityCharge(
        Unit? owner,
        AbilityType type,
        AbilityTags? abilityTags,
        float firstTime,
        float time,
        int maxCharges = 0,
        StateChangedEventHandler? onStateChanged = null)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(time, 0);
        m_owner = owner;
        Type = type;
        m_abilityTags = abilityTags;
        m_maxCharges = maxCharges;
        m_onStateChanged = onStateChanged;
        m_commonTime = ToMicroseconds(time);
        m_time = ToMicroseconds(firstTime) is >= 1 and var first ? first : m_commonTime;
        HasPassiveRules = abilityTags?.Has(AbilityTags.Type.PassiveChargeRules) == true;
    }

    public delegate void StateChangedEventHandler(AbilityChargeState oldState, AbilityCharge charge);

    public AbilityType Type { get; }

    /// <summary>Belongs to an active ability that charges like a passive one: hits, kills and drains leave it alone.</summary>
    public bool HasPassiveRules { get; }

    /// <summary>The length of the running charge in seconds.</summary>
    public float Time => (float)(m_time / TIME_MULT);
    public float TimeLeft => (float)((m_time - m_currentTime) / TIME_MULT);
    public float TimeLeft01 => m_time == 0 ? 0 : TimeLeft / Time;
    public float Progress01 => 1 - TimeLeft01;
    public bool CanTick => m_time != 0 && (m_maxCharges <= 0 || m_charges < m_maxCharges);
    public bool Immediate => Time <= MinTimeForImmediateCharge;

    /// <summary>Extra speed as a fraction; it does not scale time that is added from outside.</summary>
    public float SpeedChange { get; set; }

    /// <summary>Whether an auto attack draws a new speed with each shot, so that a fleet does not fire in step.</summary>
    public bool SpeedRandomizedCoefEnabled { get; set; } = true;

    /// <summary>Setting it empties the charge for <see cref="AbilityChargeState.NotAvailable"/> and fills it otherwise.</summary>
    public AbilityChargeState State
    {
        get => m_state;
        set
        {
            m_currentTime = value == AbilityChargeState.NotAvailable ? 0 : m_time;
            if (value == m_state)
                return;

            AbilityChargeState oldState = m_state;
            m_state = value;
            if (value == AbilityChargeState.Activated)
                OnActivated();

            m_onStateChanged?.Invoke(oldState, this);
        }
    }

    private double SpeedFactor => Math.Max(0.01, 1.0 + SpeedChange);

    public void Update(long microseconds)
    {
        if (microseconds < 0 && m_state == AbilityChargeState.Available)
            m_state = AbilityChargeState.NotAvailable;

        if (m_state != AbilityChargeState.NotAvailable || !CanTick)
            return;

        float speed = m_owner?.Conditions.GetSpeed(Type, m_abilityTags) ?? 1;
        if (Type == AbilityType.Active)
            speed *= AbilityStorage.Const.ActiveChargeSpeedMult;

        Add((long)Math.Floor(SpeedFactor * microseconds * speed * m_speedRandomizedCoef));
    }

    /// <summary>Adds seconds that the unit's conditions speed up or slow down.</summary>
    public void AddTime(float seconds) => Update((long)Math.Floor(seconds * TIME_MULT / SpeedFactor));

    /// <summary>Adds a fraction, from -1 to 1, of the running charge.</summary>
    public void AddTime01(float fraction) => Update((long)Math.Floor(Math.Clamp(fraction, -1, 1) * (double)m_time / SpeedFactor));

    /// <summary>Adds seconds whatever the state, limit and speed.</summary>
    public void AddTimeRaw(float seconds) => Add(ToMicroseconds(seconds));

    public void CheckAvailability()
    {
        if (m_currentTime >= m_time || Immediate)
            State = AbilityChargeState.Available;
    }

    /// <summary>Forgets the activations that count against the limit.</summary>
    public void ResetCharges() => m_charges = 0;

    private static long ToMicroseconds(float seconds) => (long)Math.Floor(seconds * TIME_MULT);

    private void Add(long microseconds)
    {
        m_currentTime = Math.Max(0, m_currentTime + Math.Min(microseconds, m_time));
        CheckAvailability();
    }

    private void OnActivated()
    {
        if (Type == AbilityType.Auto && SpeedRandomizedCoefEnabled)
            m_speedRandomizedCoef = 1 + AbilityStorage.Const.SpeedRandomizerDelta * (float)(2 * s_random.NextDouble() - 1);

        if (m_maxCharges > 0)
            m_charges++;

        m_time = m_commonTime;
    }
}
