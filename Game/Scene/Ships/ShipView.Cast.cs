namespace Game.Scene;

/// <summary>How far a ship is with its active ability.</summary>
public enum ShipViewState
{
    Idle = 0,

    /// <summary>Charged, while the player still aims.</summary>
    ReadyToCastAbility = 1,
    PrepareAbility = 2,
    BeginAbilityAnimation = 3,
    CastingAbility = 4,
    ReturningFromCast = 5,
}

// Couples the rules with the model's animator: the rules wait for the charge, and time runs slowly meanwhile.
public partial class ShipView
{
    private bool m_timeStopped;

    public ShipViewState State { get; private set; }

    /// <summary>The active ability has clips of its own; otherwise the cast is over a frame after the charge.</summary>
    public bool AnimatedAbility { get; private set; }

    public virtual bool CanUseActiveAbility =>
        State is ShipViewState.Idle or ShipViewState.ReadyToCastAbility or ShipViewState.PrepareAbility;

    /// <summary>The player gives this ship its orders, so it may slow the battle down.</summary>
    internal bool IsSteeredByHand =>
        Ship?.Player is { Side: BattleSide.Agressor, AiEnabled: false, BattleInstance: { } battle }
        && !BattleCore.GetMode(battle.Type).IsAutomatic;

    /// <summary>The player has begun to aim: the ship charges meanwhile.</summary>
    public void OnCursorAbilityPreparation(int abilityIndex) => BeginCharge(abilityIndex, () =>
    {
        if (ExpectState(State == ShipViewState.PrepareAbility))
            State = ShipViewState.ReadyToCastAbility;
    });

    /// <summary>Calls back once the ship is charged, making use of a charge that aiming has begun.</summary>
    public void PrepareAbilityCast(Action? onComplete, int abilityIndex)
    {
        void OnCharged()
        {
            if (ExpectState(State is ShipViewState.PrepareAbility or ShipViewState.CastingAbility))
                ReadyToCast(onComplete);
        }

        if (State == ShipViewState.ReadyToCastAbility)
            ReadyToCast(onComplete);
        else if (State == ShipViewState.PrepareAbility)
            m_behaviour.ChangeOnChargeCallback(OnCharged);
        else
            BeginCharge(abilityIndex, OnCharged);
    }

    public void ReadyToCast(Action? onComplete)
    {
        if (!exists)
            return;

        ReleaseTime();
        State = AnimatedAbility && m_behaviour.IsAnimated ? ShipViewState.BeginAbilityAnimation : ShipViewState.CastingAbility;
        if (State == ShipViewState.BeginAbilityAnimation)
            m_behaviour.CompleteCharge(canceled: false);

        onComplete?.Invoke();
    }

    public void ReturnFromAbilityCast()
    {
        // Nothing else would brighten the background after a charge that a stun or the round's end has broken off.
        if (State == ShipViewState.PrepareAbility && Ship?.Side == BattleSide.Agressor && GetCursor() is not { IsAiming: true })
            BattleScene.Instance?.SphereFadeIn();

        ReleaseTime();
        m_behaviour.Alive()?.CompleteCharge(canceled: true);
        State = ShipViewState.Idle;
    }

    public void OnAbilityBeginAnimationComplete() => State = ShipViewState.CastingAbility;

    public void OnAbilityEndAnimationComplete()
    {
        // A new round may have let the next charge begin while the last clip was still playing.
        if (State is not (ShipViewState.PrepareAbility or ShipViewState.ReadyToCastAbility))
            State = ShipViewState.Idle;
    }

    public void OnRoundBegin()
    {
        ReleaseTime();
        State = ShipViewState.Idle;
    }

    public void OnRoundEnd()
    {
        if (Ship is { IsDead: false } ship && ship.HasTag(UnitTags.Type.Destroyer))
            BattleSettings.CreateEffect(BattleSettings.Instance.DestroyerRoundEndEffect, transform);
    }

    private void BeginCharge(int abilityIndex, Action onCharged)
    {
        if (!m_timeStopped && IsSteeredByHand)
        {
            m_timeStopped = true;
            TimeScaleManager.StopTime(1);
        }

        // Written first, because a ship without a charge clip calls back at once.
        State = ShipViewState.PrepareAbility;
        m_behaviour.StartCharge(ChargePoint, abilityIndex, onCharged);
    }

    /// <summary>Only the view that slowed time may restore it, or an enemy's death would end the player's aiming.</summary>
    private void ReleaseTime()
    {
        if (!m_timeStopped)
            return;

        m_timeStopped = false;
        TimeScaleManager.EndNewestSlowMotion();
    }

    private void EndPlainCast()
    {
        if (State == ShipViewState.CastingAbility && !(AnimatedAbility && m_behaviour.IsAnimated))
            ReturnFromAbilityCast();
    }

    private bool ExpectState(bool isExpected)
    {
        if (!isExpected)
            KzLog.Error($"Invalid ShipViewState {State}");

        return isExpected;
    }
}
