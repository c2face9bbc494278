namespace Game.UI;

/// <summary>Lets a chest fidget: now and then it asks the animator for one of its idle moves.</summary>
public sealed class ChestShipAnimatorRandomize : Component
{
    [Serialize] private Animator m_animator = null!;

    /// <summary>The pause between two moves in whole seconds, the upper end excluded.</summary>
    [Serialize] private int minCooldown = 10, maxCooldown = 20;

    [Serialize] private int numberOfStates = 1;

    private float m_idleAnimTimer;
    private float m_idleAnimCooldowm = 10;

    public Animator Animator => m_animator;

    public void resetIdleCooldown() => m_idleAnimCooldowm = RandomStatic.Next(minCooldown, Math.Max(maxCooldown, minCooldown + 1));

    public void setRandomValue()
    {
        int move = RandomStatic.Next(1, numberOfStates + 1);
        if (m_animator.ready)
            m_animator.Set("RandomValue", move);
    }

    protected override void OnStart() => resetIdleCooldown();

    protected override void OnFrame()
    {
        m_idleAnimTimer += Time.delta;
        if (m_idleAnimCooldowm >= m_idleAnimTimer)
            return;

        setRandomValue();
        m_animator.Trigger("idleMove");
        m_idleAnimTimer = 0;
        resetIdleCooldown();
    }
}
