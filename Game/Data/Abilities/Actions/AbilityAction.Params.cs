/*
 * Stores named formulas for an action as a small dictionary made of two lists, where a key and its
 * formula share an index. Lookups return raw text; the enclosing action evaluates it for a given
 * caster and target. The lists are short enough in form to be searched from the front, so a
 * duplicate key is hidden by its first entry.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

public sealed partial class AbilityAction
{
    /// <summary>The formulas that the condition added by an action reads, as two parallel lists.</summary>
    public sealed class Params
    {
        /// <summary>
        /// Must stay as long as the list of values and in the same order, or a lookup returns the
        /// wrong formula or throws.
        /// </summary>
        [Serialize] private List<Type> m_keys = [];
        [Serialize] private List<string> m_values = [];

        /// <summary>The two life-drain keys are one value: never go back from the number to the name.</summary>
        public enum Type
        {
            Empty = 0,
            ConditionAbsoluteValue = 1,
            ConditionDuration = 10,
            ConditionFixedTickTime = 11,
            RemoveConditionOnDeath = 12,
            LifeDrainHpPercent = 20,
            PlagueLifeDrainHpPercent = LifeDrainHpPercent,
            VoidRayDamagePerTick = 30,
            VoidRayMaxDamage = 40,
            VoidRayPrefab = 41,
            TemplarAliveTime = 50,
            TemplarBuffAllAttacks = 51,
            DamagePerTarget = 60,
            LynxIgniteChance = 70,
            LynxInfectDamage = 71,
            BearCritDebuff = 80,
            BearCritDebuffDuration = 81,
            GrizzlyExtraRepeatCount = 90,
            ZhenIgniteChance = 100,
            ZhenDamageResistDebuff = 101,
            KrisVirusChance = 102,
            KrisDamageDebuff = 103,
            KrisDamageDebuffIncrease = 104,
            KrisVirusUseOnDie = 105,
            KrisDeathDamage = 106,
            NyxDebuffStunDuration = 107,
            NyxDebuffStunChance = 108,
            NyxDebuffFreezeDuration = 109,
            StilettoDamageDelay = 110,
            ScimitarShieldDamage = 200,
            ScimitarBossCoeff = 201,
            BlockedCondition = 300,
            HonorShieldTimeLeft = 400,
            IncreaseDamageCoefficient = 410,
            OnFreezeDamage = 420,
            RemoveStackWithoutEffect = 430,
            SupportMultiple = 440,
        }

        public IReadOnlyList<Type> Keys => m_keys;
        public IReadOnlyList<string> Values => m_values;

        /// <summary>
        /// An empty formula still counts as found here; the action's own TryGetString is what
        /// rejects it.
        /// </summary>
        public bool TryGet(Type key, [NotNullWhen(true)] out string? text)
        {
            int index = m_keys.IndexOf(key);
            text = index < 0 ? null : m_values[index];
            return text != null;
        }

        /// <summary>
        /// Tells only that the key is present, so it can be true where the action's TryGetString is
        /// false because the formula is empty.
        /// </summary>
        public bool HasParam(Type key) => m_keys.Contains(key);

        /// <summary>
        /// Both lists are copied, so adding to the clone can't put this one's pairs out of step;
        /// the strings themselves are immutable and can be shared.
        /// </summary>
        public Params Clone() => new() { m_keys = [.. m_keys], m_values = [.. m_values] };
    }
}
