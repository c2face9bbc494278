/*
 * Groups the values of the battle settings into small classes whose serialized fields are read
 * through get-only properties. Most of them are plain data, and the initialisers are what a fresh
 * object starts with. The logic lies in two places: CAnimations chooses controllers and intros,
 * and EffectList finds an Effect by its number. Both answer a failed search with a fallback or
 * null, so callers must expect null.
 */
namespace Game.Scene;

// The small records that the settings are made of.
public sealed partial class BattleSettings
{
    public enum AnimationType { Default = 10, Tutorial = 20, Test1 = 1000, Test2 = 1001, Test3 = 1002, Test4 = 1003 }

    /// <summary>The intros, and the controller that every ship gets in battle.</summary>
    public sealed class CAnimations
    {
        [Serialize] private bool m_enabled = true;
        [Serialize] private List<Data> m_items = [];
        /// <summary>
        /// One slot for each cell, indexed by the numeric value of BattlePos. An empty slot is
        /// allowed and means the default controller.
        /// </summary>
        [Serialize] private AnimatorController?[] m_agressorControllers = new AnimatorController?[Player.MaxUnits];
        [Serialize] private AnimatorController?[] m_defenderControllers = new AnimatorController?[Player.MaxUnits];
        [Serialize] private AnimatorController? m_defaultController;

        /// <summary>
        /// Neither GetController nor GetAny looks at this switch, so a caller that wants to respect
        /// it has to check it first.
        /// </summary>
        public bool Enabled => m_enabled;
        public AnimatorController? DefaultController => m_defaultController;

        /// <summary>A cell's own controller, where it has one.</summary>
        public AnimatorController? GetController(BattleSide side, BattlePos position) =>
            (side == BattleSide.Defender ? m_defenderControllers : m_agressorControllers).ElementAtOrDefault((int)position)
                ?? m_defaultController;

        /// <summary>
        /// Collects the intros of the type and draws one of them, each entry being one chance, so
        /// an intro listed twice among three is drawn from two of the three places. Without a match
        /// it returns null and draws nothing. With a single match it still calls Rng, the generator
        /// that StagedStory seeds, so adding or removing calls can change what later draws give in
        /// a seeded run.
        /// </summary>
        public Data? GetAny(AnimationType type) =>
            m_items.FindAll(item => item.Type == type) is { Count: > 0 } items ? items[Rng.Range(0, items.Count)] : null;

        /// <summary>One intro.</summary>
        public sealed class Data
        {
            [Serialize] private int m_id = -1;
            [Serialize] private AnimationType m_type = AnimationType.Default;
            [Serialize] private string m_camera = "";
            [Serialize] private string[] m_agressor = ["", "", "", ""];
            [Serialize] private string[] m_defender = ["", "", "", ""];
            [Serialize] private float m_duration = 3;

            public int Id => m_id;
            public AnimationType Type => m_type;
            public string Camera => m_camera;
            public IReadOnlyList<string> Agressor => m_agressor;
            public IReadOnlyList<string> Defender => m_defender;
            public float Duration => m_duration;
        }
    }

    /// <summary>A template that ships ask for by number.</summary>
    public sealed class Effect
    {
        /// <summary>
        /// Marks an effect whose number was never set. It is the starting value of m_id, and
        /// EffectList.Get refuses it, so unfinished entries cannot be found by asking for it.
        /// </summary>
        public const int INVALID_ID = -1;

        [Serialize] private int m_id = INVALID_ID;
        [Serialize] private SceneObject? m_prefab;

        public int Id => m_id;
        public SceneObject? Prefab => m_prefab;
        /// <summary>
        /// Gives the text Null without a template, so it can be printed without a check.
        /// </summary>
        public string Name => m_prefab ? m_prefab.name : "Null";
    }

    /// <summary>Engines or boosts.</summary>
    public sealed class EffectList
    {
        [Serialize] private List<Effect> m_list = [];

        /// <summary>
        /// The first entry with the number wins: with ids 3, 5, 3 a request for 3 gives the first
        /// of them and the last is never reached. An unknown number gives null, and so does -1,
        /// even when an entry still carries it.
        /// </summary>
        public Effect? Get(int id) => id == Effect.INVALID_ID ? null : m_list.Find(effect => effect.Id == id);
    }

    /// <summary>The look of a ship that is aimed at.</summary>
    public sealed class HighlightConfig
    {
        [Serialize] private Color m_enemyColor = Color.red;
        [Serialize] private Color m_allyColor = Color.blue;
        [Serialize] private float m_minPower = 1;
        [Serialize] private float m_maxPower = 1.6f;
        [Serialize] private float m_minIntensity = 0.7f;
        [Serialize] private float m_maxIntensity = 1;
        [Serialize] private float m_changeTime = 0.3f;

        public Color EnemyColor => m_enemyColor;
        public Color AllyColor => m_allyColor;
        public float MinPower => m_minPower;
        public float MaxPower => m_maxPower;
        public float MinIntensity => m_minIntensity;
        public float MaxIntensity => m_maxIntensity;
        public float ChangeTime => m_changeTime;
    }

    /// <summary>How far and how often interceptors on the flanks drift along their lane.</summary>
    public sealed class IdleSettings
    {
        [Serialize] private float m_interceptorsIdleDelta = 2;
        [Serialize] private Curve m_interceptorsIdelEaseCurve = new();
        [Serialize] private float m_interceptorsIdleMinTime = 15;
        [Serialize] private float m_interceptorsIdleMaxTime = 20;

        public float InterceptorsIdleDelta => m_interceptorsIdleDelta;
        public Curve InterceptorsIdelEaseCurve => m_interceptorsIdelEaseCurve;
        public float InterceptorsIdleMinTime => m_interceptorsIdleMinTime;
        public float InterceptorsIdleMaxTime => m_interceptorsIdleMaxTime;
    }

    /// <summary>How ships move up when the row before them has fallen.</summary>
    public sealed class RowShift
    {
        [Serialize] private float m_rowShiftTime = 1;
        [Serialize] private Curve m_rowShiftEaseCurve = new();
        [Serialize] private float m_rowSecondShiftDelay = 0.5f;

        public float RowShiftTime => m_rowShiftTime;
        public Curve RowShiftEaseCurve => m_rowShiftEaseCurve;
        public float RowSecondShiftDelay => m_rowSecondShiftDelay;
    }
}
