using System.Globalization;

namespace Game.Data;

public sealed partial class AbilityActionSequence
{
    /// <summary>A keyed formula of a sequence or an action.</summary>
    public sealed class Param
    {
        [Member(1)] private Type m_key = Type.Speed;
        [Member(2)] private string m_value = "0";

        private float m_number = float.NaN;

        public Param()
        {
        }

        public Param(Type key) => m_key = key;

        /// <summary>The keys ending in "Modifier" are switches: they let the ability's modifiers change the key before them.</summary>
        public enum Type
        {
            Delay = 10,
            Speed = 20,
            SpeedModifier = 21,
            Radius = 30,
            Scale = 40,
            LifeTime = 50,
            Sticky = 60,
            StickySelf = 61,
            Count = 70,
            CountModifier = 71,
            Random = 80,
            IgnoreEffect = 90,
            NoSound = 100,
            DestroyOnCasterDeath = 110,
            DoesntDestroyOnTargetDeath = 111,
            Repeat = 120,
            RepeatModifier = 121,
            RepeatDelay = 130,
            RepeatDelayModifier = 131,
            ReduceDamageAfterEachTarget = 140,
            PhantomHealthCoeff = 141,
            PhantomShieldCoeff = 142,
            CustomCombatText = 143,
            NoCombatText = 144,
            ClockWiseHitOrder = 145,
            REMOVE = int.MaxValue,
        }

        public Type Key => m_key;
        public string Expression => m_value;

        /// <summary>The value by the plain calculator.</summary>
        public float GetValue()
        {
            if (!float.IsNaN(m_number))
                return m_number;

            // PERF: battles read these at every shot. A bare number can be kept; a formula may draw random numbers.
            float value = (float)StringCalculator.Evaluate(m_value);
            if (float.TryParse(m_value, CultureInfo.InvariantCulture, out _))
                m_number = value;
            return value;
        }

        /// <summary>The value by the battle's evaluator.</summary>
        public float GetValue(Unit caster, Unit? target, AbilityBase ability) =>
            AbilityProcessor.GetResult(m_value, caster, target, ability, false);

        public Param Clone() => new(m_key) { m_value = m_value };

        internal static Param? Find(List<Param> list, Type key)
        {
            foreach (Param param in list)
            {
                if (param.m_key == key)
                    return param;
            }

            return null;
        }

        internal static bool TryGetValue(List<Param> list, Type key, out float value)
        {
            Param? param = Find(list, key);
            value = param?.GetValue() ?? 0;
            return param != null;
        }
    }
}
