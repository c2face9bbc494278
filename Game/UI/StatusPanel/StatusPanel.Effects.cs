namespace Game.UI;

// What is paid out flies to its slot, whose number rises when it arrives.
public sealed partial class StatusPanel
{
    private const float SECONDS_BEFORE_FLIGHT = 0.4f;

    [Serialize] private Transform m_goldFxPivot = null!, m_silverFxPivot = null!, m_staminaFxPivot = null!;
    [Serialize] private LineRendererFx m_goldFx = null!, m_silverFx = null!;

    // The part of each amount that is still in flight.
    private int m_goldFxValue, m_silverFxValue, m_staminaFxValue;

    /// <summary>Lets an amount fly from a widget into its slot.</summary>
    /// <param name="delay">Seconds of the flight.</param>
    public void PlayGoldFx(Form item, int value, float delay)
    {
        m_goldFxValue = value;
        StartRoutine(Fly(item, m_goldFx, m_goldFxPivot, delay, () => m_goldFxValue = 0));
    }

    /// <inheritdoc cref="PlayGoldFx"/>
    public void PlaySilverFx(Form item, int value, float delay)
    {
        m_silverFxValue = value;
        StartRoutine(Fly(item, m_silverFx, m_silverFxPivot, delay, () => m_silverFxValue = 0));
    }

    /// <inheritdoc cref="PlayGoldFx"/>
    public void PlayStaminaFx(Form item, int value, float delay)
    {
        m_staminaFxValue = value;
        StartRoutine(Fly(item, m_silverFx, m_staminaFxPivot, delay, () => m_staminaFxValue = 0));
    }

    private void ClearHoldBacks()
    {
        m_goldFxValue = 0;
        m_silverFxValue = 0;
        m_staminaFxValue = 0;
    }

    private IEnumerator Fly(Form item, LineRendererFx line, Transform slot, float delay, Action onArrival)
    {
        UpdateContent();
        yield return Wait.Seconds(SECONDS_BEFORE_FLIGHT);
        if (item)
        {
            line.SetPosition(0, item.transform);
            line.SetPosition(1, slot);
            item.PlayAnimation(Event.Custom10);
        }

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RadarResource);
        line.PlayAnimation(Event.Custom10);
        yield return Wait.Seconds(delay);
        onArrival();
        UpdateContent();
    }
}
