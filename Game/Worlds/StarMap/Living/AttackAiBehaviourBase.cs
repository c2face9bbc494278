namespace Game.Worlds;

/// <summary>What happens when a ship of the star map reaches the player.</summary>
public abstract class AttackAiBehaviourBase
{
    public enum AttackType { PirateAttack = 0, PirateBoss = 1 }

    /// <summary>The space entity that attacks.</summary>
    public abstract int Id { get; set; }

    /// <summary>Bosses attack like any other pirate.</summary>
    public static AttackAiBehaviourBase CreateAttackBehaviour(AttackType type) => new PirateAttackAiBehaviour();

    public abstract void Attack();
}
