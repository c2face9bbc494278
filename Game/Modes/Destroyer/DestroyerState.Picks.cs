using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Game.Modes;

// What the player picks in the course of a run, and what he is offered.
public sealed partial class DestroyerState
{
    private const int PLACES = 4;

    /// <summary>What was picked in the current run, as analytics tell it.</summary>
    public List<Dictionary<string, object>> DataForEvent { get; } = [];

    public List<AbilityModifiersHandle> ActiveAbilities { get; } = [];

    /// <summary>Active abilities that fire by themselves.</summary>
    public List<AbilityModifiersHandle> ActivePassiveAbilities { get; } = [];

    public List<AbilityModifiersHandle> PassiveAbilities { get; } = [];

    /// <summary>Null for what is neither an active nor a passive ability.</summary>
    public static AbilityBase? GetAbility(Unit destroyer, IAbilityData? abilityData, AbilityModifiers? modifiers,
        int abilityIndex) => abilityData switch
    {
        AbilityData active => new ActiveAbility(active.Id, destroyer.Instance.ActiveModule, abilityIndex, modifiers),
        PassiveAbilityData passive => new PassiveAbility(passive.Id, destroyer.Instance.PassiveModule, abilityIndex, modifiers),
        _ => null,
    };

    /// <summary>The active picks as they lie in the four ability places of the battle interface, which may have gaps.</summary>
    public List<AbilityModifiersHandle?> GetAbilitiesMask() => [.. Enumerable.Range(0, PLACES).Select(GetPick)];

    public IEnumerable<AbilityModifiersHandle> GetAllAbilities() => ActiveAbilities.Concat(ActivePassiveAbilities).Concat(PassiveAbilities);

    /// <summary>Forgets the picks of the current run.</summary>
    public void ResetAbilities()
    {
        DataForEvent.Clear();
        ActiveAbilities.Clear();
        ActivePassiveAbilities.Clear();
        PassiveAbilities.Clear();
    }

    /// <summary>Whether a place, or else a battle ability, is one of those that fire by themselves.</summary>
    public bool IsActivePassive(int abilityIndex, bool forUI) => abilityIndex >= GetActivePassiveStartIndex(forUI);

    public int GetActivePassiveStartIndex(bool forUI) => forUI ? PLACES - Const.ActivePassiveCount : ActiveAbilities.Count;

    /// <summary>The place that shows a battle ability, or -1. Places may be empty, while the abilities are counted without gaps.</summary>
    public int GetAbilityIndexForUI(int abilityIndex)
    {
        for (int place = 0; place < PLACES; place++)
        {
            if (GetPick(place) is not null && abilityIndex-- == 0)
                return place;
        }

        return -1;
    }

    /// <summary>The battle ability that a place shows, or -1.</summary>
    public int GetAbilityIndexAt(int place)
    {
        for (int index = 0; index <= place; index++)
        {
            if (GetAbilityIndexForUI(index) == place)
                return index;
        }

        return -1;
    }

    /// <summary>The offer for an ability that the player fires, or for one that fires by itself.</summary>
    public List<AbilityModifiersHandle> RollActiveAbilities(WaveUpgradeType upgradeType)
    {
        bool isActivePassive = upgradeType == WaveUpgradeType.ActivePassiveAbility, isSingleTarget = IsSingleTarget(upgradeType);
        AbilityTags.Type kind = isSingleTarget ? AbilityTags.Type.SingleTarget : AbilityTags.Type.AOE;
        List<IAbilityData> pool =
        [
            .. AbilityStorage.Instance.Items.Where(ability => ability.Tags.Has(AbilityTags.Type.DestroyerAbility) && ability.Tags.Has(kind)
                && !ActiveAbilities.Concat(ActivePassiveAbilities).Any(pick => pick.AbilityData == ability)),
        ];
        List<AbilityModifiersHandle> offer = Draw(pool, isActivePassive ? Const.ActivePassiveDropCount : Const.ActiveDropCount)
            .ConvertAll(MakeOffer);
        if (isActivePassive && isSingleTarget)
            offer.ForEach(AddTargetModifiers);
        return offer;
    }

    public List<AbilityModifiersHandle> RollPassiveAbilities()
    {
        List<IAbilityData> pool =
        [
            .. PassiveAbilityStorage.Instance.Items.Where(ability => ability.Tags.Has(PassiveAbilityTags.Type.DestroyerAbility)
                && !PassiveAbilities.Exists(pick => pick.AbilityData == ability)),
        ];
        return Draw(pool, Const.PassiveDropCount).ConvertAll(MakeOffer);
    }

    /// <summary>What the picked abilities' trees offer next: at most a few, and nothing without a tree.</summary>
    public List<AbilityModifierHandle> RollAbilityModifiers()
    {
        List<AbilityModifierHandle> pool = [];
        foreach (AbilityModifiersHandle pick in GetAllAbilities())
        {
            List<AbilityModifier> available = [];
            foreach (AbilityModifierNode root in AbilityModifierTree.GetForAbility(pick.AbilityData?.Id ?? -1)?.Nodes ?? [])
                root.AddAvailableNodes(ref available, pick.Modifiers ?? new AbilityModifiers());
            pool.AddRange(available.Select(modifier => new AbilityModifierHandle { AbilityData = pick.AbilityData, Modifier = modifier }));
        }

        return Draw(pool, Const.ModifierDropCount);
    }

    /// <summary>Keeps the offer's modifier list: the battle's ability shares it, and so feels each modifier at once.</summary>
    /// <param name="ability">Null when nothing was on offer.</param>
    public void SelectAbility(AbilityModifiersHandle? ability, WaveUpgradeType upgradeType)
    {
        List<AbilityModifiersHandle>? picks = upgradeType switch
        {
            WaveUpgradeType.PassiveAbility => PassiveAbilities,
            WaveUpgradeType.ActivePassiveAbility => ActivePassiveAbilities,
            WaveUpgradeType.ActiveAbility => ActiveAbilities,
            _ => null,
        };
        if (picks == null)
        {
            KzLog.Error("Invalid upgrade type!");
            return;
        }

        if (ability == null)
            return;

        picks.Add(new AbilityModifiersHandle { AbilityData = ability.AbilityData, Modifiers = ability.Modifiers });
        DataForEvent.Add(new Dictionary<string, object>
        {
            ["type"] = "ability",
            ["upgrade_type"] = upgradeType,
            ["ability_id"] = ability.AbilityData?.Id ?? -1,
        });
    }

    /// <summary>A new level takes the place of the last one, except on a passive ability, where both count.</summary>
    public void SelectModifier(AbilityModifierHandle modifierHandle)
    {
        if (modifierHandle is not { AbilityData: { } ability, Modifier: { } picked })
            return;

        DataForEvent.Add(new Dictionary<string, object>
        {
            ["type"] = "modifier",
            ["modifier_id"] = picked.Data.Id,
            ["ability_id"] = ability.Id,
        });
        if (GetAllAbilities().FirstOrDefault(pick => pick.AbilityData == ability) is not { Modifiers: { } modifiers } target)
            return;

        if (!PassiveAbilities.Contains(target)
            && modifiers.Modifiers.Find(known => known.Data.Id == picked.Data.Id && known.Level < known.Data.MaxLevel - 1) is { } last)
        {
            modifiers.Modifiers.Remove(last);
        }

        modifiers.AddModifier(picked);
    }

    private static AbilityModifiersHandle MakeOffer(IAbilityData ability) =>
        new() { AbilityData = ability, Modifiers = new AbilityModifiers() };

    /// <summary>Different ones, and fewer where the pool has no more.</summary>
    internal static List<T> Draw<T>(IEnumerable<T> pool, int count)
    {
        List<T> left = [.. pool], drawn = [];
        for (; count > 0 && left.Count > 0; count--)
        {
            int index = RandomStatic.Next(left.Count);
            drawn.Add(left[index]);
            left.RemoveAt(index);
        }

        return drawn;
    }

    /// <summary>An ability that fires by itself is given its aim, and a bonus for having no choice.</summary>
    private static void AddTargetModifiers(AbilityModifiersHandle offer)
    {
        AbilityModifierStorage.Constants special = AbilityModifierStorage.Const;
        AbilityModifierData? aim = RandomStatic.Next(3) switch
        {
            0 => special.SequenceTargetModifierFrontCell,
            1 => special.SequenceTargetModifierLeftCell,
            _ => special.SequenceTargetModifierRightCell,
        };
        bool hasAim = offer.AbilityData is AbilityData ability && ability.Tags.Has(AbilityTags.Type.NoTargetModifier);
        foreach (AbilityModifierData? modifier in new[] { hasAim ? null : aim, special.ActivePassiveSingleTargetDamageBonus })
        {
            if (modifier != null)
                offer.Modifiers!.AddModifier(new AbilityModifier(modifier));
        }
    }

    private bool IsSingleTarget(WaveUpgradeType upgradeType)
    {
        float weight = upgradeType == WaveUpgradeType.ActivePassiveAbility ? Const.ActivePassiveSingleTargetWeight01
            : Const.ActiveSingleTargetWeight01;
        int areas = ActiveAbilities.Concat(ActivePassiveAbilities)
            .Count(pick => pick.AbilityData is AbilityData ability && ability.Tags.Has(AbilityTags.Type.AOE));
        return RandomStatic.NextDouble() < weight || areas >= Const.MaxAOECount;
    }

    /// <summary>Plain abilities lie in the first places, and those that fire by themselves in the last ones.</summary>
    private AbilityModifiersHandle? GetPick(int place)
    {
        int own = place - GetActivePassiveStartIndex(forUI: true);
        List<AbilityModifiersHandle> picks = own < 0 ? ActiveAbilities : ActivePassiveAbilities;
        int index = own < 0 ? place : own;
        return index < picks.Count ? picks[index] : null;
    }
}
