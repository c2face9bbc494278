/*
 * Gathers what one adventure needs: the ships, the source of further tries, the rule sets of the
 * flight and the scoring at its end. CurrentGameplayConfig picks the rule set in force by its
 * place in the list. The Default properties build new objects on every read, and the Clone methods
 * copy nested lists element by element, so both give objects that can be changed without touching
 * shared ones.
 */
namespace Game.Data;

/// <summary>A space adventure: a flight against time through a field of mines, with things to collect on the way.</summary>
public sealed partial class SpaceAdventureConfig : IGameplayConfig
{
    /// <summary>What is played when the server sends no configuration.</summary>
    public static SpaceAdventureConfig DefaultConfig => new()
    {
        AvailableShips = AdventureShip.DefaultShips,
        PurchasableTrySource = PurchasableTryContainer.DefaultContainer,
        GameplayConfigs = [SpaceAdventureGameplayConfig.DefaultConfig],
        ResultConfigs = SpaceAdventureResultConfig.DefaultList,
    };

    [Member(0)] public int Id { get; set; }
    [Member(1), Key("available_ships")] public List<AdventureShip> AvailableShips { get; set; } = [];
    [Member(2), Key("purchasable_try_source")] public PurchasableTryContainer PurchasableTrySource { get; set; } = new();
    [Member(3), Key("gameplay_configs")] public List<SpaceAdventureGameplayConfig> GameplayConfigs { get; set; } = [];

    /// <summary>What is scored at the end, in the order in which it is counted.</summary>
    [Member(4), Key("result_configs")] public List<SpaceAdventureResultConfig> ResultConfigs { get; set; } = [];

    /// <summary>A place in <see cref="GameplayConfigs"/>, in spite of its name.</summary>
    [Member(5), Key("active_gameplay_config_id")] public int ActiveGameplayConfigId { get; set; }

    /// <summary>
    /// With one entry, 0 selects it, while 1 or -1 finds nothing and yields the default rules.
    /// Since the place decides and not the Id of the entry, reordering the list changes which rules
    /// are active. The default is new on each read, so changes made to it are lost.
    /// </summary>
    public SpaceAdventureGameplayConfig CurrentGameplayConfig =>
        GameplayConfigs.ElementAtOrDefault(ActiveGameplayConfigId) ?? SpaceAdventureGameplayConfig.DefaultConfig;

    /// <summary>
    /// Lists each member by hand, so a property added to this class must be added here as well, or
    /// copies silently get its initial value.
    /// </summary>
    public SpaceAdventureConfig Clone() => new()
    {
        Id = Id,
        AvailableShips = AvailableShips.ConvertAll(ship => ship.Clone()),
        PurchasableTrySource = PurchasableTrySource.Clone(),
        GameplayConfigs = GameplayConfigs.ConvertAll(gameplay => gameplay.Clone()),
        ResultConfigs = ResultConfigs.ConvertAll(result => result.Clone()),
        ActiveGameplayConfigId = ActiveGameplayConfigId,
    };

    /// <summary>The rules of the flight.</summary>
    public sealed class SpaceAdventureGameplayConfig
    {
        /// <summary>
        /// Differs from a plain new object, which has a damage of 1, 60 seconds and nothing to
        /// collect. The damage of 50 is half the ShipParamMaxHealth of 100 that the default ships
        /// have.
        /// </summary>
        public static SpaceAdventureGameplayConfig DefaultConfig => new()
        {
            MineCollisionDamage = 50,
            LevelDurationSeconds = 180,
            CollectableData = SpaceAdventureCollectableData.DefaultData,
        };

        /// <summary>
        /// Plays no part in choosing the active rules; see CurrentGameplayConfig.
        /// </summary>
        [Member(0)] public int Id { get; set; }
        [Member(8), Key("level_duration_seconds")] public int LevelDurationSeconds { get; set; } = 60;
        [Member(3), Key("mine_collider_radius")] public float MineColliderRadius { get; set; } = 1;
        [Member(4), Key("mine_animation_speed")] public float MineAnimationSpeed { get; set; } = 1;
        [Member(5), Key("mine_collision_damage")] public int MineCollisionDamage { get; set; } = 1;

        /// <summary>Whether each mine begins at a random point of its path.</summary>
        [Member(10), Key("mine_random_spawn")] public bool MineRandomSpawn { get; set; } = true;

        [Member(6), Key("electric_border_damage")] public int ElectricBorderDamage { get; set; } = 1;
        [Member(7), Key("electric_border_damage_cooldown")] public float ElectricBorderDamageCooldown { get; set; } = 1;
        [Member(9), Key("collectable_data")] public List<SpaceAdventureCollectableData> CollectableData { get; set; } = [];

        public SpaceAdventureGameplayConfig Clone()
        {
            // The shallow copy still points to the source's list until the next line replaces it.
            var copy = (SpaceAdventureGameplayConfig)MemberwiseClone();
            // Clones the elements too, so that changing an amount on the copy leaves the source
            // alone.
            copy.CollectableData = CollectableData.ConvertAll(collectable => collectable.Clone());
            return copy;
        }
    }

    /// <summary>A kind of thing to collect.</summary>
    public sealed class SpaceAdventureCollectableData
    {
        private const int RATING_ITEM_ID = 12946;
        /// <summary>
        /// Three of the default kinds share this item, so only their type tells them apart; the
        /// item id can't serve as a key.
        /// </summary>
        private const int SPIN_ITEM_ID = 19387;

        /// <summary>
        /// None is what a new collectable has until its type is set.
        /// </summary>
        public enum CollectableType { None = 0, RatingElement = 1, SpinCurrency = 2, RareResource = 3, VeryRareResource = 4 }

        public static List<SpaceAdventureCollectableData> DefaultData =>
        [
            new()
            {
                InternalName = "RatingPoints", Type = CollectableType.RatingElement, ItemId = RATING_ITEM_ID,
                CollectedAmountMin = 30, CollectedAmountMax = 30, ColliderSizeMultiplier = 1.5f,
            },
            new() { InternalName = "SpinCurrency", Type = CollectableType.SpinCurrency, ItemId = SPIN_ITEM_ID },
            new() { InternalName = "Rare", Type = CollectableType.RareResource, ItemId = SPIN_ITEM_ID },
            new() { InternalName = "VeryRare", Type = CollectableType.VeryRareResource, ItemId = SPIN_ITEM_ID },
        ];

        /// <summary>For whoever designs the adventure.</summary>
        [Member(1), Key("internal_name")] public string InternalName { get; set; } = "";

        [Member(2), Key("type")] public CollectableType Type { get; set; }
        [Member(3), Key("item_id")] public int ItemId { get; set; }

        // How much one brings. The upper bound is excluded, unless both are equal.
        [Member(4), Key("collected_amount_min")] public int CollectedAmountMin { get; set; } = 1;
        /// <summary>
        /// From 1 to 3 brings 1 or 2; 30 and 30 brings exactly 30. To make 3 possible as well, the
        /// upper bound has to be 4.
        /// </summary>
        [Member(5), Key("collected_amount_max")] public int CollectedAmountMax { get; set; } = 1;

        [Member(6), Key("collider_size_multiplier")] public float ColliderSizeMultiplier { get; set; } = 1;

        /// <summary>How many there may be; -1 for any number.</summary>
        [Member(7), Key("limit_spawn_amount")] public int LimitSpawnAmount { get; set; } = -1;

        /// <summary>
        /// Every member is a number, an enum or a string, so the shallow copy shares nothing that
        /// can change.
        /// </summary>
        public SpaceAdventureCollectableData Clone() => (SpaceAdventureCollectableData)MemberwiseClone();

        /// <summary>Lets maps be keyed by the type without boxing it.</summary>
        public sealed class CollectableTypeComparer : IEqualityComparer<CollectableType>
        {
            public bool Equals(CollectableType x, CollectableType y) => x == y;

            /// <summary>
            /// The number itself serves as the hash: equal types get equal hashes, and the five
            /// types get five different ones. The comparer has an effect only in a map that was
            /// given it on construction.
            /// </summary>
            public int GetHashCode(CollectableType type) => (int)type;
        }
    }

    /// <summary>Something that is scored at the end of the flight.</summary>
    public sealed class SpaceAdventureResultConfig
    {
        /// <summary>
        /// A new result config starts as None, so its type has to be set along with its points.
        /// </summary>
        public enum ResultType { None = 0, ExitReached = 1, TimeLeft = 2, CollectablesFound = 3, HealthLeftInPercent = 4 }

        /// <summary>
        /// The order is part of the data, because results are counted in it. At these rates 60
        /// seconds left are worth 60 * 5 = 300 points, 20 things found 20 * 10 = 200, and 50
        /// percent of health 50 * 100 = 5000, so health weighs far more than the rest.
        /// </summary>
        public static List<SpaceAdventureResultConfig> DefaultList =>
        [
            new() { ResultTypeValue = ResultType.ExitReached, PointsPerResultElement = 1000 },
            new() { ResultTypeValue = ResultType.TimeLeft, PointsPerResultElement = 5 },
            new() { ResultTypeValue = ResultType.CollectablesFound, PointsPerResultElement = 10 },
            new() { ResultTypeValue = ResultType.HealthLeftInPercent, PointsPerResultElement = 100 },
        ];

        [Member(1), Key("result_type")] public ResultType ResultTypeValue { get; set; }

        /// <summary>For each second, thing or percent.</summary>
        [Member(2), Key("points_per_result_element")] public int PointsPerResultElement { get; set; } = 1;

        /// <summary>
        /// Holds only an enum and a number, so a shallow copy is a full one.
        /// </summary>
        public SpaceAdventureResultConfig Clone() => (SpaceAdventureResultConfig)MemberwiseClone();
    }
}
