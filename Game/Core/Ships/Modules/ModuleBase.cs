namespace Game.Core;

/// <summary>
/// One of a unit's four modules. Its level never passes its owner's; its rank rises once its three equipment slots are filled.
/// A module that was read or cloned knows its record only after <see cref="SetOwner"/>.
/// </summary>
[As(1, typeof(AutoModule)), As(2, typeof(ProtectionModule)), As(3, typeof(ActiveModule)), As(4, typeof(PassiveModule))]
public abstract class ModuleBase
{
    public const int SLOT_COUNT = 3;

    private const int EMPTY = ItemStorage.INVALID_ID;
    private const float RANK_PER_ITEM = 0.25f;

    [Member(1), Key("id")] private int m_id = -1;
    [Member(2), Key("level")] private int m_level = 1;
    [Member(3), Key("rank")] private int m_rank = 1;
    [Member(4), Key("items")] private int[] m_items = [EMPTY, EMPTY, EMPTY];

    private ModuleData? m_data;

    protected ModuleBase()
    {
    }

    protected ModuleBase(int id, IUnitInstance? owner, int level, int rank)
    {
        m_id = id;
        m_level = Math.Max(level, 1);
        m_rank = Math.Max(rank, 1);
        if (owner == null)
            m_data = ModuleData.Get(id);
        else
            SetOwner(owner);
    }

    /// <summary>Any module has gained a paid level, an item or a rank.</summary>
    public static event Action? OnUpgraded;

    public static IReadOnlyList<ModuleType> Types { get; } = Enum.GetValues<ModuleType>();

    public IUnitInstance? Owner { get; private set; }
    public int Id => m_id;
    public ModuleType Type => Choose(ModuleType.Auto, ModuleType.Active, ModuleType.Passive, ModuleType.Protection);

    /// <summary>With an owner, the record that the owner's design names, whatever id was given or saved.</summary>
    public ModuleData? BaseData
    {
        get
        {
            if (m_data?.Id != m_id && Owner != null)
            {
                m_id = GetDefaultModuleId();
                m_data = ModuleData.Get(m_id);
            }

            return m_data;
        }
    }

    public int Level
    {
        get => Owner == null ? m_level : Math.Min(m_level, Owner.Level);
        set => m_level = Math.Clamp(value, 1, MaxLevel);
    }

    public int Rank
    {
        get => Math.Clamp(m_rank, 1, MaxRank);
        set => m_rank = Math.Clamp(value, 1, MaxRank);
    }

    public int MaxLevel => Owner?.Level ?? 1;
    public int MaxRank => Math.Max(BaseData?.GetMaxRank() ?? 1, 1);
    public bool IsMaxLevel => m_level >= MaxLevel;
    public bool IsMaxRank => m_rank >= MaxRank;

    /// <summary>The rank plus a quarter for each filled slot.</summary>
    public float RankEx => Rank + RANK_PER_ITEM * GetEquipedItemsCount();

    public ModuleRankData? RankData => BaseData?.GetRankData(Rank);
    public int RankColorId => GameParamsStorage.Ships.RankColors.GetRankColorIdByRank(Rank);

    /// <summary>The silver that the next level costs, besides one module upgrade point.</summary>
    public abstract int GetIncreaseLevelCost();

    public bool CanIncreaseLevel(Inventory inventory) => !IsMaxLevel &&
        inventory.GetResource(CurrencyType.Silver) >= GetIncreaseLevelCost() &&
            inventory.GetResource(CurrencyType.ModuleUpgradePoints) >= 1;

    /// <summary>Does not test the price: ask <see cref="CanIncreaseLevel"/> first.</summary>
    public bool PayAndIncreaseLevel(Inventory inventory)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (IsMaxLevel)
            return false;

        inventory.ReduceResource(CurrencyType.ModuleUpgradePoints, 1, notify: false);
        inventory.ReduceResource(CurrencyType.Silver, GetIncreaseLevelCost(), notify: false);
        inventory.NotifyChanged();
        m_level++;
        AnnounceUpgrade();
        if (Owner is HeroInstance ship && PlayerData.WorkingCopy is { } player)
            ReportLevel(ship, player);
        return true;
    }

    /// <summary>Puts in the item that the rank asks for. The caller has taken it from the inventory.</summary>
    /// <param name="fakeEquip">For previews: nobody is told.</param>
    public bool EquipItem(int itemId, int slotIndex, bool fakeEquip = false)
    {
        if (!IsSlot(slotIndex) || IsItemEquiped(slotIndex) || RankData?.GetEquipData(slotIndex)?.Id != itemId)
            return false;

        m_items[slotIndex] = itemId;
        if (!fakeEquip)
            AnnounceUpgrade();
        return true;
    }

    public bool CanIncreaseRank() => !IsMaxRank && AreAllItemsEquipped();

    /// <summary>Does not test the slots: ask <see cref="CanIncreaseRank"/> first.</summary>
    public bool IncreaseRank()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (IsMaxRank)
            return false;

        int lowestBefore = Owner?.MinModuleRank ?? 0;
        RemoveEquipedItems();
        m_rank++;
        AnnounceUpgrade();
        if (Owner is HeroInstance ship && PlayerData.WorkingCopy is { } player)
            ReportRank(ship, player, lowestBefore);
        return true;
    }

    public bool IsItemEquiped(int slotIndex) => IsSlot(slotIndex) && m_items[slotIndex] != EMPTY;

    public bool AreAllItemsEquipped() => GetEquipedItemsCount() == m_items.Length;

    public int GetEquipedItemsCount() => m_items.Length - m_items.AsSpan().Count(EMPTY);

    public bool RemoveItem(int slotIndex)
    {
        if (!IsItemEquiped(slotIndex))
            return false;

        m_items[slotIndex] = EMPTY;
        return true;
    }

    public void RemoveEquipedItems() => Array.Fill(m_items, EMPTY);

    /// <summary>
    /// Fills slots from the front or empties them from the back, without any inventory: for units made from a description.
    /// </summary>
    public void SetEquipedItemsCount(int newCount)
    {
        for (int slot = m_items.Length - 1; slot >= 0 && GetEquipedItemsCount() > newCount; slot--)
            m_items[slot] = EMPTY;

        for (int slot = 0; slot < m_items.Length && GetEquipedItemsCount() < newCount; slot++)
        {
            if (m_items[slot] == EMPTY)
                m_items[slot] = GetFillerItem(slot);
        }
    }

    public void SetOwner(IUnitInstance owner)
    {
        ArgumentNullException.ThrowIfNull(owner);
        if (Owner != null)
            throw new ArgumentException("The module already has an owner", nameof(owner));

        Owner = owner;
        m_level = Math.Min(m_level, owner.Level);
        if (BaseData != null)
            m_rank = Rank;
    }

    /// <summary>Takes over everything but the owner.</summary>
    public void Copy(ModuleBase module)
    {
        m_id = module.m_id;
        m_level = module.m_level;
        m_rank = module.m_rank;
        m_data = module.m_data;
        m_items = [.. module.m_items];
        Owner = null;
    }

    /// <summary>Takes over level, rank and filled slots, as far as a module of this kind can have them.</summary>
    internal void CopyWithinReach(ModuleBase? claimed)
    {
        Level = claimed?.m_level ?? 1;
        Rank = claimed?.m_rank ?? 1;
        for (int slot = 0; slot < SLOT_COUNT; slot++)
            m_items[slot] = claimed?.IsItemEquiped(slot) == true ? RankData?.GetEquipId(slot) ?? EMPTY : EMPTY;
    }

    public int GetDefaultModuleId() => Owner?.BaseData switch
    {
        HeroData hero => Choose(hero.AutoModuleId, hero.ActiveModuleId, hero.PassiveModuleId, hero.ProtectionModuleId),
        MobData when MobStorage.Const is var mobs =>
            Choose(mobs.AutoModuleId, mobs.ActiveModuleId, mobs.PassiveModuleId, mobs.ProtectionModuleId),
        DestroyerData when DestroyerStorage.Const is var destroyers =>
            Choose(destroyers.AutoModuleId, destroyers.ActiveModuleId, destroyers.PassiveModuleId, destroyers.ProtectionModuleId),
        _ => -1,
    };

    /// <summary>A copy that belongs to <paramref name="owner"/>.</summary>
    internal static T? CloneFor<T>(T? module, IUnitInstance owner) where T : ModuleBase, new()
    {
        if (module == null)
            return null;

        T copy = CloneOf(module);
        copy.SetOwner(owner);
        return copy;
    }

    protected static T CloneOf<T>(T module) where T : ModuleBase, new()
    {
        var copy = new T();
        copy.Copy(module);
        return copy;
    }

    private static void AnnounceUpgrade()
    {
        PlayerSession.PostScore(LeaderboardType.Power);
        Listeners.Tell(OnUpgraded);
    }

    private void ReportLevel(HeroInstance ship, PlayerData player)
    {
        bool isRecord = Level > player.ModuleLevelMax;
        player.ModuleLevelMax = Math.Max(player.ModuleLevelMax, Level);
        GameEventManager.SendEvent(new ModuleLevelReachedEvent(ship, Type, Level, isRecord));
    }

    private void ReportRank(HeroInstance ship, PlayerData player, int lowestBefore)
    {
        bool isRecord = Rank > player.ModuleRankMax;
        player.ModuleRankMax = Math.Max(player.ModuleRankMax, Rank);
        GameEventManager.SendEvent(new ModuleRankReachedEvent(ship, Type, Rank, isRecord));
        if (ship.MinModuleRank <= lowestBefore)
            return;

        isRecord = ship.MinModuleRank > player.ShipMinModuleRankMax;
        player.ShipMinModuleRankMax = Math.Max(player.ShipMinModuleRankMax, ship.MinModuleRank);
        GameEventManager.SendEvent(new HeroRankReachedEvent(ship, ship.MinModuleRank, isRecord));
    }

    private bool IsSlot(int slotIndex) => (uint)slotIndex < m_items.Length;

    private T Choose<T>(T auto, T active, T passive, T protection) => this switch
    {
        AutoModule => auto,
        ActiveModule => active,
        PassiveModule => passive,
        _ => protection,
    };

    private int GetFillerItem(int slot)
    {
        if (RankData is { } rank)
            return rank.GetEquipId(slot);

        // Only the number of filled slots matters to a mob, whose modules need no rank tables.
        IReadOnlyList<EquipmentData> equipment = EquipmentStorage.Instance.Items;
        return Owner?.BaseData is MobData && equipment.Count > 0 ? equipment[RandomStatic.Next(equipment.Count)].Id : EMPTY;
    }
}
