/*
 * Lights the first stages of a recharge effect to match its owner's condition, and sounds when a
 * newly reached stage is visible. OnFrame compares the condition's stage with the last one shown
 * and calls Show only on a change; enabling the object resets it to no stage.
 */
namespace Game.Scene;

/// <summary>One light for each stage that its owner's recharge has reached.</summary>
public sealed class FxEnergyRecharge : Component
{
    private const int NO_STAGE = -1;

    [Serialize] private List<SceneObject> m_stages = [];
    [Serialize] private AudioSourceEx? m_audioSource;

    private int m_currentActiveStage;

    public Unit? Owner { get; set; }

    protected override void OnWake() => m_audioSource.Alive()?.Source?.playOnWake = false;

    protected override void OnEnable() => Show(NO_STAGE);

    protected override void OnFrame()
    {
        // A missing owner or condition counts as -1, which darkens all lights. Going from 0 to 2
        // checks lights 1 and 2 for the sound; falling from 2 to 0 gives an empty range and stays
        // silent.
        int stage = Owner?.Conditions.Get<EnergyRecharge>(ConditionType.EnergyRecharge)?.CurrentStage ?? NO_STAGE;
        if (stage == m_currentActiveStage)
            return;

        // A stage that shows nothing is silent too.
        if (m_stages.Take((m_currentActiveStage + 1)..(stage + 1)).Any(light => light.Get<Renderer>() is { enabled: true }))
            m_audioSource.Alive()?.Play();
        Show(stage);
    }

    private void Show(int stage)
    {
        m_currentActiveStage = stage;
        for (int i = 0; i < m_stages.Count; i++)
            Fx.SetActive(m_stages[i], i <= stage);
    }
}
