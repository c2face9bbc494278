namespace Game.Economy;

/// <summary>The counters of one chest, or of the chest that a live event puts in its place.</summary>
public sealed class ContainerState
{
    /// <summary>Stands for no event.</summary>
    public const int DefaultId = -1;

    [Member(1), Key("position")] public ContainerPosition Position { get; set; }

    /// <summary>The openings since the last certain ship. Counted on the position's own state, also during an event.</summary>
    [Member(3), Key("purchaseCountForShip")] public int PurchaseCountForShip { get; set; }

    /// <summary>The openings towards the next premium item.</summary>
    [Member(4), Key("purchaseCountForPremium")] public int PurchaseCountForPremium { get; set; }

    /// <summary>An event's state repeats that of the position's own.</summary>
    [Member(5), Key("freeCount")] public int FreeCount { get; set; }

    [Member(6), Key("purchaseCount")] public int PurchaseCount { get; set; }
    [Member(7), Key("eventServerId")] public int EventServerId { get; set; } = DefaultId;

    /// <summary>The configuration's revision of the premium prizes that the counter belongs to.</summary>
    [Member(8), Key("prem_rev")] public int PremiumCounterRev { get; set; }

    [Member(9), Key("rotation_state")] public RotationState ConfigRotationState { get; set; } = new();

    /// <summary>Which of several contents the chest holds now.</summary>
    public sealed class RotationState
    {
        private const int SECONDS_IN_DAY = 24 * 3600;

        private List<int> m_configIds = [];

        [Member(1), Key("current_config_position_index")] public int CurrentConfigPositionIndex { get; set; }

        /// <summary>When the next content follows, in Unix seconds; 0 before the first.</summary>
        [Member(2), Key("change_config_timestamp"), Moment(nameof(LatestChange))] public int ChangeConfigTimestamp { get; set; }

        [Member(3), Key("config_revision")] public int RotationConfigRevision { get; set; }

        public bool Enabled { get; private set; }

        /// <summary>By the longest rotation of all chests: which one this is, it learns only from <see cref="Initialize"/>.</summary>
        private static int LatestChange => GetChange(Enum.GetValues<ContainerPosition>()
            .Max(pos => GeneralData.Current.ContainersData.GetRotateConfigFor(pos)?.RotationPeriodDays ?? 0));

        /// <summary>What <see cref="Initialize"/> has last been given; null before that.</summary>
        public ContainersData.RotationConfig? Config { get; private set; }

        /// <summary>The content of a chest whose contents don't take turns.</summary>
        public int FallbackId { get; private set; }

        /// <summary>The id of the chest's configuration.</summary>
        public int CurrentConfig => Enabled && m_configIds.Count > 0 ? m_configIds[CurrentConfigPositionIndex] : FallbackId;

        public static int GetCurrentConfigFrom(ContainersData.RotationConfig config, int fallbackId)
        {
            var rotation = new RotationState();
            rotation.Initialize(config, fallbackId);
            return rotation.CurrentConfig;
        }

        /// <summary>Takes the rules over, and moves on to the next content if its time has come.</summary>
        public void Initialize(ContainersData.RotationConfig config, int fallbackId)
        {
            Config = config;
            FallbackId = fallbackId;
            Enabled = config.EnableRotation;
            IEnumerable<int?> ids = config.RotationConfigs.Split(',').Select(part => int.TryParse(part, out int id) ? id : (int?)null);
            m_configIds = [.. ids.OfType<int>()];
            CurrentConfigPositionIndex = Math.Clamp(CurrentConfigPositionIndex, 0, Math.Max(m_configIds.Count - 1, 0));
            if (Enabled)
                TryApplyShifting(config);
        }

        private static int GetChange(int days) =>
            Saturating.Add(TimeManager.CurrentTimeGMT0, Saturating.Multiply(days, SECONDS_IN_DAY));

        private void TryApplyShifting(ContainersData.RotationConfig config)
        {
            bool isNew = ChangeConfigTimestamp == 0 || RotationConfigRevision < config.Revision;
            if (!isNew && TimeManager.CurrentTimeGMT0 < ChangeConfigTimestamp)
                return;

            CurrentConfigPositionIndex = isNew ? 0 : (CurrentConfigPositionIndex + 1) % Math.Max(m_configIds.Count, 1);
            ChangeConfigTimestamp = GetChange(config.RotationPeriodDays);
            if (isNew)
                RotationConfigRevision = config.Revision;
        }
    }
}
