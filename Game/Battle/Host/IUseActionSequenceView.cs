namespace Game.Battle;

/// <summary>The presentation of one run of a sequence. It aims, fires the effect and reports what that hits.</summary>
public interface IUseActionSequenceView : IView<UseActionSequenceState>
{
    /// <summary>True while more hits may come.</summary>
    bool WaitCursorTargets { get; }

    /// <summary>Chooses the aim; false when there is nothing to aim at and the run must not start.</summary>
    bool OnInit();

    /// <summary>Called first in every step in which the run waits for hits.</summary>
    void UpdateTargets(float deltaTime);

    /// <summary>Takes the unit that a projectile last flew through, if any.</summary>
    Unit? PeekPassedUnit();

    /// <summary>Takes the cells hit since the last step, which count as one hit; null when there are none.</summary>
    List<Cell>? PeekCursorTargets();

    /// <summary>Shows an action's own effect. The list is reused after the call.</summary>
    void CreateEffectOnTargets(Unit caster, AbilityAction action, IReadOnlyList<Cell> targets);
}
