// Shell: waves, tries, rewards and making the picks.
namespace Game.Modes;

/// <summary>The player's progress in the destroyer mode, and the abilities picked in the current run.</summary>
public sealed class DestroyerState
{
    [Member(3), Key("max_waves")] public int MaxWavesCompleted { get; set; }

    /// <summary>What was picked in the current run, as analytics tell it.</summary>
    public List<Dictionary<string, object>> DataForEvent { get; } = [];

    public List<AbilityModifiersHandle> ActiveAbilities { get; } = [];
    public List<AbilityModifiersHandle> ActivePassiveAbilities { get; } = [];
    public List<AbilityModifiersHandle> PassiveAbilities { get; } = [];

    /// <summary>The active picks as they lie in the four ability places of the battle interface.</summary>
    public List<AbilityModifiersHandle?> CachedAbilitiesMask { get; } = [null, null, null, null];

    /// <summary>Forgets the picks of the current run.</summary>
    public void ResetAbilities()
    {
        DataForEvent.Clear();
        ActiveAbilities.Clear();
        ActivePassiveAbilities.Clear();
        PassiveAbilities.Clear();
        for (int i = 0; i < CachedAbilitiesMask.Count; i++)
            CachedAbilitiesMask[i] = null;
    }

    public int GlobalWaveLevel { get; set; }

    /// <summary>The abilities that fire by themselves follow the plain ones.</summary>
    public bool IsActivePassive(int index) => index >= ActiveAbilities.Count;

    /// <summary>The place that shows a battle ability, or -1. Places may be empty, while the abilities are counted without gaps.</summary>
    public int GetAbilityIndexForUI(int abilityIndex)
    {
        for (int place = 0; place < CachedAbilitiesMask.Count; place++)
        {
            if (CachedAbilitiesMask[place] is not null && abilityIndex-- == 0)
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

    /// <summary>Whether the waves pay an item that the condition accepts.</summary>
    public bool IsItemDropped(Predicate<int> condition) =>
        condition(CurrencyStorage.Const.DestroyerExpCurrencyId) || condition(CurrencyStorage.Const.DestroyerShipsExpCurrencyId);

    public bool IsItemInShop(Predicate<int> condition) => condition(CurrencyStorage.Const.DestroyerExpCurrencyId);
}
