using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Data;

/// <summary>
/// Space loot: a store that fills with items while the player is away. It arrives as JSON within the login's <see cref="ClientConfig"/>.
/// </summary>
public sealed class SpaceLootConfig
{
    // The bonuses of VIP levels 3 and 4 to 5 are part of the sample.
    public static SpaceLootConfig DefaultConfig => new()
    {
        Sources =
        [
            new LootSource
            {
                AvailableCondition = "1",
                CampaignMissionStepLength = 5,
                Levels =
                [
                    new() { ReachCondition = "1", MaxCapacityInSeconds = 20, Rewards = [new(10, SMALL_LOGBOOK, 1)] },
                    new()
                    {
                        ReachCondition = "level > 10", MaxCapacityInSeconds = 40,
                        Rewards = [new(10, SMALL_LOGBOOK, 2), new(15, MEDIUM_LOGBOOK, 1)],
                    },
                    new()
                    {
                        ReachCondition = "level > 20", MaxCapacityInSeconds = 360,
                        Rewards = [new(80, SMALL_LOGBOOK, 3), new(60, MEDIUM_LOGBOOK, 2), new(30, LARGE_LOGBOOK, 1)],
                    },
                ],
                Modifiers =
                [
                    new("vipLevel > 2 && vipLevel < 4", 5, SpaceLootRewardType.BonusVipLevel),
                    new("vipLevel >= 4 && vipLevel < 6", 10, SpaceLootRewardType.BonusVipLevel),
                ],
            },
        ],
    };

    private const int SMALL_LOGBOOK = 34741;
    private const int MEDIUM_LOGBOOK = 38313;
    private const int LARGE_LOGBOOK = 34800;

    // A null in place of a list or in one would otherwise fail later, where the game's start sets the loot up.
    private static readonly JsonSerializerOptions s_json = new() { RespectNullableAnnotations = true };

    /// <summary>Only the first is used.</summary>
    public List<LootSource> Sources { get; set; } = [];

    /// <summary>The reader heeds no annotations inside lists.</summary>
    private bool HasGap => Sources.Exists(static source => source is null || source.Modifiers.Contains(null!)
        || source.Levels.Exists(static level => level is null || level.Rewards.Contains(null!)));

    /// <summary>Null, and an error in the log, for a text that can't be read.</summary>
    public static SpaceLootConfig? CreateFromJSON(string input)
    {
        try
        {
            SpaceLootConfig config = JsonSerializer.Deserialize<SpaceLootConfig>(input, s_json)
                ?? throw new JsonException("There is no object");
            return config.HasGap ? throw new JsonException("A list holds a null") : config;
        }
        catch (Exception exception) when (exception is JsonException or ArgumentNullException)
        {
            KzLog.Error($"Can't create space loot config from string, exception: {exception}");
            return null;
        }
    }

    public static string SerializeToString(SpaceLootConfig input) => JsonSerializer.Serialize(input);

    public sealed class LootSource
    {
        public string AvailableCondition { get; set; } = "";

        /// <summary>The missions between two steps of the progress that is shown beside the loot.</summary>
        public int CampaignMissionStepLength { get; set; }

        /// <summary>In rising order: the last before the first unreached one is in force.</summary>
        public List<Level> Levels { get; set; } = [];

        /// <summary>The last one whose condition holds is in force.</summary>
        public List<LootSourceModifier> Modifiers { get; set; } = [];

        public sealed class Level
        {
            public string ReachCondition { get; set; } = "";
            public List<Reward> Rewards { get; set; } = [];

            /// <summary>For how long the store gathers until it is full.</summary>
            public int MaxCapacityInSeconds { get; set; }
        }
    }

    public sealed class LootSourceModifier(string activationCondition, int percentBonus, SpaceLootRewardType rewardType)
    {
        public LootSourceModifier() : this("", 0, SpaceLootRewardType.Default)
        {
        }

        public string ActivationCondition { get; set; } = activationCondition;
        public int PercentBonus { get; set; } = percentBonus;

        /// <summary>The group that the bonus goes to.</summary>
        public SpaceLootRewardType RewardType { get; set; } = rewardType;
    }

    /// <summary>An item or a rolled bundle that is gathered again and again.</summary>
    public sealed class Reward : IJsonOnDeserialized, IJsonOnSerializing
    {
        public Reward()
        {
        }

        public Reward(int seconds, int itemId, int count)
        {
            TransactionTimeInSeconds = seconds;
            ItemData = new SecureItemPack(itemId, count);
        }

        // 0 stands for neither.
        public int ItemDataId { get; set; }
        public int BundleDataId { get; set; }
        public int ItemDataCount { get; set; }
        public int TransactionTimeInSeconds { get; set; }
        public int Weight { get; set; }

        [JsonIgnore] public SecureItemPack? ItemData { get; set; }
        [JsonIgnore] public ItemBundleData? BundleData { get; set; }

        void IJsonOnDeserialized.OnDeserialized()
        {
            if (ItemDataId != 0)
                ItemData = new SecureItemPack(ItemDataId, ItemDataCount);
            if (BundleDataId != 0)
                BundleData = ItemBundleData.Get(BundleDataId);
        }

        void IJsonOnSerializing.OnSerializing()
        {
            if (BundleData != null)
                BundleDataId = BundleData.Id;
            if (ItemData != null)
            {
                ItemDataId = ItemData.Id;
                ItemDataCount = ItemData.Count;
            }
        }
    }
}
