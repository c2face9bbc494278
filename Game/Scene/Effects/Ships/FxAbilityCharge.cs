namespace Game.Scene;

/// <summary>The light that gathers while a ship charges its ability, and the flash with which that ends.</summary>
public sealed class FxAbilityCharge : Component
{
    [Serialize] private SceneObject? endEffect;
    [Serialize] private SceneObject? chargeEffect;

    private bool m_stopped;

    public ChargeSound? ChargeSound { get; set; }

    public void StopCharge()
    {
        m_stopped = true;
        ChargeSound.Alive()?.OnState(ChargeSound.ChargeState.End);
        Destroy(chargeEffect);
        Fx.SetActive(endEffect, true);
    }

    protected override void OnFrame()
    {
        if (m_stopped && !endEffect)
            Destroy(obj);
    }

    protected override void OnDestroy() => ChargeSound.Alive()?.Deactivate();
}
