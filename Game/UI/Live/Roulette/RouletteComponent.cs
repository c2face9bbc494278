/*
 * Shows the prizes of a roulette state around a wheel, and turns the wheel to the prize that the
 * state has drawn. Initialize stores the state and lays out the cards. Spin asks the state for a
 * slot, saves the debt and starts Turn, which animates Angle and finally has FinishSpin pay. The
 * prize does not depend on the animation: s_random only shapes the turn and its length. Turn
 * receives the state as an argument, so Clear or another Initialize does not change which spin it
 * settles.
 */
namespace Game.UI;

/// <summary>The prize wheel: cards around a needle that stops at the one which the state has drawn.</summary>
public sealed class RouletteComponent : Form
{
    private const float PAUSE = 0.1f, FAILED_EFFECT_SECONDS = 0.1f;

    private static readonly SeededRandom s_random = new(nameof(RouletteComponent));

    /// <summary>What turns.</summary>
    [Serialize] private SceneObject m_wheel = null!;
    [Serialize] private RouletteTrailFx m_trailFx = null!;
    [Serialize] private List<RouletteRewardComponent> m_rewards = [];
    [Serialize] private float m_rewardsPlaceRadius = 228;

    /// <summary>From the most likely prizes to the least likely one.</summary>
    [Serialize] private List<Color> m_rarityColors = [];
    [Serialize] private RoulettePowerPanelComponent m_powerPanel = null!;
    [Serialize] private LineRendererFx m_lineEffect = null!;
    [Serialize] private RouletteVisualStyleApplier m_visualStyle = null!;
    [Serialize] private CharacterDrawWIthStyle m_character = null!;

    private RouletteState? currentState;

    private float Angle
    {
        get;
        set
        {
            m_wheel.transform.localRotation = Quaternion.Euler(0, 0, field = value);
            int under = WheelSpin.SlotAt(value, m_rewards.Count);
            for (int i = 0; i < m_rewards.Count; i++)
                m_rewards[i].SetLit(i == under);
        }
    }

    public void Initialize(RouletteState state)
    {
        currentState = state;
        if (state.CurrentConfig is not { } config)
            return;

        RouletteVisualConfig visuals = config.VisualConfig.Enabled ? config.VisualConfig : RouletteVisualConfig.DefaultConfig;
        m_visualStyle.ApplyConfigs(visuals.RouletteVisualsData);
        m_character.ApplyConfig(visuals.ShowCharacter, visuals.CharacterStyle);
        PlaceRewards(config.RewardConfigs);
        // Comes after PlaceRewards: the setter works out the lit card from the number of cards,
        // which must already be the new one.
        Angle = state.LastSpinAngleZ;

        m_powerPanel.obj.SetActive(config.PowerPanelConfig.Enabled);
        if (!config.PowerPanelConfig.Enabled)
            return;

        m_powerPanel.Initialize(state);
        m_powerPanel.ApplyVisualConfig(visuals.PowerPanelVisualsData);
    }

    public void Clear() => currentState = null;

    /// <summary>Draws a reward and turns to it. The page may close meanwhile: the reward is paid all the same.</summary>
    public void Spin()
    {
        if (currentState is not { CurrentConfig: { } config } state)
            return;

        state.BeginSpin(out int slotId);

        // From here on the spin is owed, so that quitting while the needle turns costs nothing.
        state.NextRewardReceived = true;
        DataSync.CommitAll();
        // A drawn slot without an active card gives -1. The wheel then keeps its angle, the time
        // is 0 and the reward card is null, so Turn skips its loop and pays without effects.
        int slot = m_rewards.FindIndex(reward => reward.obj.activeSelf && reward.SlotId == slotId);
        float target = slot < 0 ? Angle : WheelSpin.Target(
            slot, m_rewards.Count, (float)s_random.NextDouble(),
                s_random.Next(config.SpinIterationAnglesMinValue, config.SpinIterationAnglesMaxValue));
        int seconds = slot < 0 ? 0 : s_random.Next(config.SpinIterationSecondsMinValue, config.SpinIterationSecondsMaxValue);
        // The host runs the routine because one of this form's own could end with the page, before
        // the reward is paid.
        TaskManager.Instance.Host.StartRoutine(Turn(state, m_rewards.ElementAtOrDefault(slot), target, seconds));
    }

    /// <summary>
    /// True while the flag from Spin stands and the working copy still holds this state; without a
    /// working copy the comparison is with null and fails.
    /// </summary>
    private static bool IsOwed(RouletteState state) => state.NextRewardReceived
        && PlayerData.WorkingCopy?.RouletteStateStorage.GetOrCreateState(state.EventId, state.ConfigId) == state;

    private IEnumerator Turn(RouletteState state, RouletteRewardComponent? reward, float target, int seconds)
    {
        float start = WheelSpin.Normalized(state.LastSpinAngleZ);
        double began = Time.now;
        m_trailFx.Begin();
        // The loop ends early when the form is destroyed. With 0 seconds it is not entered, so the
        // division below does not meet a zero.
        while (exists && Time.now - began < seconds)
        {
            float share = (float)(Time.now - began) / seconds;
            Angle = WheelSpin.AngleAt(start, target, share);
            if (1 - share < m_trailFx.StopTrailRelativeDurationClamp01)
                m_trailFx.End();
            yield return null;
        }

        // The record may have been replaced, and has then settled what it owed by itself.
        if (!IsOwed(state))
            yield break;

        float stop = WheelSpin.Normalized(target);
        // With no card or page left to animate, the reward is still paid and only the effects are
        // skipped.
        if (!exists || reward is null || !live)
        {
            state.FinishSpin(stop, forceGiveReward: true);
            yield break;
        }

        Angle = stop;
        m_trailFx.End();
        SpawnLine(m_wheel.transform, reward.transform);
        int amount = state.FinishSpin(stop, forceGiveReward: true);
        reward.PlayNumberAnimation($"+{Figures.Short(amount)}");
        reward.PlayPulseAnimation();
        yield return Wait.Seconds(PAUSE);
        // The page may have closed during the pause, so it is checked again before its parts are
        // touched.
        if (exists && live && m_powerPanel.obj.activeSelf && m_powerPanel.CurrentMultiplierElement is { } multiplier)
            SpawnLine(multiplier.transform, reward.transform);
    }

    private void PlaceRewards(List<RouletteRewardConfig> rewards)
    {
        UIHelper.InitWidgets(m_rewards, rewards.Count, rename: true, onInit: (i, card) => card.SetContent(rewards[i]));
        for (int i = 0; i < m_rewards.Count; i++)
        {
            // Every two ranks of weight share a colour, except the rarest. With 4 colours and
            // distinct weights, the lightest prize takes colour 3, the next two colour 2, the two
            // after them colour 1 and the rest colour 0. The list of colours must not be empty.
            int rarer = rewards.Count(other => other.Weight < rewards.ElementAtOrDefault(i)?.Weight);
            Color rarity = m_rarityColors[Math.Max(m_rarityColors.Count - 1 - (rarer + 1) / 2, 0)];
            m_rewards[i].Place(WheelSpin.SlotAngle(i, m_rewards.Count), m_rewardsPlaceRadius, 1f / m_rewards.Count, rarity);
        }
    }

    /// <returns>How long it is seen.</returns>
    private float SpawnLine(Transform from, Transform to)
    {
        // An exception leaving this method would stop Turn before FinishSpin pays, so a failed
        // effect is only reported and gives a short fixed time.
        try
        {
            // A copy is played and then destroyed after twice its animation time, which leaves the
            // template for the next line.
            LineRendererFx line = Clone(m_lineEffect, m_lineEffect.transform.parent);
            line.obj.SetActive(true);
            line.TraverseTree();
            line.SetPosition(0, from);
            line.SetPosition(1, to);
            float seconds = line.PlayAnimation(Event.Custom20);
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RadarLootSpawn);
            Destroy(line.obj, seconds * 2);
            return seconds;
        }
        catch (Exception error)
        {
            EventManager.SendGameError(
                "RouletteSpawnEffectError",
                $"firstPoint is null: {!from}, secondPoint is null: {!to}, "
                    + $"m_powerPanel.CurrentMultiplierElement is null: {m_powerPanel.CurrentMultiplierElement is null}, ex: {error}");
            return FAILED_EFFECT_SECONDS;
        }
    }
}
