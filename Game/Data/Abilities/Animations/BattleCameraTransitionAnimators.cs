namespace Game.Data;

/// <summary>The ways the battle camera can move between waves.</summary>
public enum BattleCameraAnimatorType { Base = 0, Foreground = 1 }

/// <summary>The controller for one way of moving the camera.</summary>
public sealed class CameraTransitionAnimator
{
    [Serialize] public BattleCameraAnimatorType Type;
    [Serialize] public AnimatorController? Animator;
}

/// <summary>The camera controllers that the battle settings refer to.</summary>
public sealed class BattleCameraTransitionAnimators : Asset
{
    [Serialize] private List<CameraTransitionAnimator> m_transitionAnimators = [];

    public List<CameraTransitionAnimator> TransitionAnimators => m_transitionAnimators;

    public bool TypeExist(BattleCameraAnimatorType type) => m_transitionAnimators.Exists(entry => entry.Type == type);
}
