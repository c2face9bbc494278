namespace Game.Battle;

/// <summary>Uses the active abilities of a team. It never aims: an ability finds its own targets.</summary>
public interface IPlayerAi
{
    void Update(float deltaTime);
}

/// <summary>Starts one charged ability for each ship that is ready, then pauses.</summary>
public sealed class PlayerAi(Player owner) : IPlayerAi
{
    private const float PAUSE = 0.5f;

    private float m_nextAbilityTime;

    public void Update(float deltaTime)
    {
        m_nextAbilityTime -= deltaTime;
        if (m_nextAbilityTime > 0)
            return;

        foreach (Unit unit in owner.Units)
        {
            if (TryCast(unit))
                m_nextAbilityTime = PAUSE;
        }
    }

    private bool TryCast(Unit unit)
    {
        if (unit.IsDead || !unit.IsReadyToCast || unit.Cell is not { Position: var position })
            return false;

        for (int i = 0; i < unit.ActiveAbilities.Count; i++)
        {
            if (!owner.CanUseAbility(position, i))
                continue;

            owner.UseAbility(position, Player.AbilityUseMode.Auto, withPrepare: true, i);
            return true;
        }

        return false;
    }
}
