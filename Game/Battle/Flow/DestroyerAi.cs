namespace Game.Battle;

/// <summary>
/// Starts the destroyer's first charged ability, one at a time. Those that fire by themselves are left alone, and so is the whole ship
/// while the player aims.
/// </summary>
public sealed class DestroyerAi(Player owner) : IPlayerAi
{
    private const float PAUSE = 0.25f;

    private float m_nextAbilityTime;

    public void Update(float deltaTime)
    {
        m_nextAbilityTime -= deltaTime;
        if (m_nextAbilityTime > 0 || owner.Cursor is { IsAiming: true } || owner.GetDestroyerUnit() is not { IsDead: false } destroyer)
            return;

        for (int i = 0; i < destroyer.ActiveAbilities.Count; i++)
        {
            if (!owner.CanUseAbility((BattlePos)i) || BattleHost.Current.IsActivePassive(i))
                continue;

            owner.UseAbility((BattlePos)i, withPrepare: true, 0);
            m_nextAbilityTime = PAUSE;
            return;
        }
    }
}
