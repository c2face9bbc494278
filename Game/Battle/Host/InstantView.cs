/*
 * Answers every update with Done at once and ignores both battle notifications, so that no state
 * handed to it waits for a presentation.
 */
namespace Game.Battle;

/// <summary>The view that never makes the rules wait.</summary>
public sealed class InstantView : IBattleInstanceView, IView<RoundState>, IView<UseAbilityState>
{
    /// <summary>
    /// One object can serve several battles, because it keeps no state.
    /// </summary>
    public static readonly InstantView Instance = new();

    public TransitionStatus Update(BattleInstanceState state, float deltaTime) => TransitionStatus.Done;

    public TransitionStatus Update(RoundState state, float deltaTime) => TransitionStatus.Done;

    public TransitionStatus Update(UseAbilityState state, float deltaTime) => TransitionStatus.Done;

    public void OnLogicInitialized() { }

    public void OnPlayerEnterBattle(Player player) { }
}
