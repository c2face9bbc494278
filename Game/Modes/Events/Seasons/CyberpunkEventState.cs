// Shell: codes and loot.
namespace Game.Modes;

/// <summary>What the player keeps of the code hunt.</summary>
public sealed class CyberpunkEventState
{
    public const string CODE_LOOT_BLOCKED = "code_loot_blocked";
    public const string CODE_PARTS_COLLECTED = "code_parts_collected";
    public const string TOTAL_CODE_PARTS_COLLECTED = "total_code_parts_collected";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string PERSONAL_CYBERPUNK_CODE = "personal_cyberpunk_code";
    public const string IS_CODE_REDEEMED = "is_code_redeemed";
    public const string INDICES_TO_SHOW = "indices_to_show";

    [Member(1), Key(CODE_LOOT_BLOCKED)] public bool CodeLootBlocked { get; set; }
    [Member(2), Key(CODE_PARTS_COLLECTED)] public int CodePartsCollected { get; set; }
    [Member(3), Key(TOTAL_CODE_PARTS_COLLECTED)] public int TotalCodePartsCollected { get; set; }
    [Member(4), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(5), Key(PERSONAL_CYBERPUNK_CODE)] public string? PersonalCyberpunkCode { get; set; }
    [Member(6), Key(IS_CODE_REDEEMED)] public bool IsCodeRedeemed { get; set; }
    [Member(7), Key(INDICES_TO_SHOW)] public List<int>? IndicesToShow { get; set; }
}
