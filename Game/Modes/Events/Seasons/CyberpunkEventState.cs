namespace Game.Modes;

/// <summary>
/// What the player keeps of the code hunt. Each catch on the star map shows him another character of a code that is his own, up to four
/// until the next loot comes. He may enter the whole code as a promo code.
/// </summary>
public sealed partial class CyberpunkEventState
{
    public const string CODE_LOOT_BLOCKED = "code_loot_blocked";
    public const string CODE_PARTS_COLLECTED = "code_parts_collected";
    public const string TOTAL_CODE_PARTS_COLLECTED = "total_code_parts_collected";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string PERSONAL_CYBERPUNK_CODE = "personal_cyberpunk_code";
    public const string IS_CODE_REDEEMED = "is_code_redeemed";
    public const string INDICES_TO_SHOW = "indices_to_show";
    public const string LATEST_HUNT_ID = "latest_hunt_id";
    public const string LATEST_HUNT_CURRENCY = "latest_hunt_currency";

    public const int MaxLootPerDay = 4;
    public const int CyberpunkCodeLength = CodeGenerator.CodeLength;
    public const Source RespawnLootTimerSource = Source.CyberpunkLoot;

    // Of its own, because merely saving a new record draws from it.
    private static readonly SeededRandom s_random = new(nameof(CyberpunkEventState));

    private List<int>? m_indicesToShow;

    /// <summary>Nothing more is shown until the next loot comes.</summary>
    [Member(1), Key(CODE_LOOT_BLOCKED)] public bool CodeLootBlocked { get; set; }

    /// <summary>The characters shown since the last loot has come.</summary>
    [Member(2), Key(CODE_PARTS_COLLECTED)] public int CodePartsCollected { get; set; }

    /// <summary>The characters shown since the code was last complete.</summary>
    [Member(3), Key(TOTAL_CODE_PARTS_COLLECTED)] public int TotalCodePartsCollected { get; set; }

    [Member(4), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }

    /// <summary>Null before the first catch. Once set, it stays.</summary>
    [Member(5), Key(PERSONAL_CYBERPUNK_CODE)]
    public string? PersonalCyberpunkCode
    {
        get;
        set => field = string.IsNullOrEmpty(field) ? value : field;
    }

    [Member(6), Key(IS_CODE_REDEEMED)] public bool IsCodeRedeemed { get; set; }

    /// <summary>The places of the code that are still to be shown. The last one comes next.</summary>
    [Member(7), Key(INDICES_TO_SHOW)]
    public List<int>? IndicesToShow
    {
        get => m_indicesToShow ??= GetRandomEnumerable(CyberpunkCodeLength);
        set => m_indicesToShow = value;
    }

    /// <summary>The hunt in which the player last caught something. Each has an id of its own.</summary>
    [Member(8), Key(LATEST_HUNT_ID)] public int LatestHuntId { get; set; }

    /// <summary>The currency that this hunt has brought him. Its ranking starts from nothing, like that of every hunt.</summary>
    [Member(9), Key(LATEST_HUNT_CURRENCY)] public int LatestHuntCurrency { get; set; }

    /// <summary>Whether the next catch shows a character.</summary>
    private bool HasPartToShow => !CodeLootBlocked && TotalCodePartsCollected < CyberpunkCodeLength;

    public static List<int> GetRandomEnumerable(int length) => [.. Enumerable.Range(0, length).OrderBy(_ => s_random.Next())];

    /// <summary>The code with all characters but one hidden; null before there is one.</summary>
    public string? TryGetCodeUnderMask(int indexOfVisibleSymbol)
    {
        string? symbols = PersonalCyberpunkCode?.Replace(CodeGenerator.Dash, "");
        return symbols == null
            ? null
            : CodeGenerator.AddDashes(string.Concat(symbols.Select((symbol, index) => index == indexOfVisibleSymbol ? symbol : '_')));
    }

    /// <summary>What the player has caught in a hunt, as its ranking counts it.</summary>
    public int GetScore(GameplayEvent hunt) => hunt.ServerId == LatestHuntId ? LatestHuntCurrency : 0;

    /// <summary>Counts a catch.</summary>
    /// <param name="dropCount">The currency that it has brought.</param>
    public void CollectLoot(int dropCount)
    {
        if (HasPartToShow)
        {
            CodePartsCollected++;
            TotalCodePartsCollected++;
            if (IndicesToShow is { Count: > 0 } indices)
                indices.RemoveAt(indices.Count - 1);
        }

        CurrencyCollected = Saturating.Add(CurrencyCollected, dropCount);
        if (GameplayEvents.GetActiveEvents(EventActivity.Cyberpunk) is [var hunt, ..])
        {
            LatestHuntCurrency = Saturating.Add(GetScore(hunt), dropCount);
            LatestHuntId = hunt.ServerId;
        }

        PlayerSession.PostScore(LeaderboardType.Cyberpunk, useShortCheckCycle: true);
        EventManager.SendCyberpunkBugCatch(dropCount, CodePartsCollected, TotalCodePartsCollected, CurrencyCollected);
        CodeLootBlocked = CodePartsCollected == MaxLootPerDay;
    }

    public void UpdateTimer()
    {
        TimerManager.Handlers.RemoveCompletedHandler(RespawnLootTimerSource, OnCooldownTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToBack(RespawnLootTimerSource, OnCooldownTimerCompleted);
    }

    /// <summary>The next loot has come. A complete code is shown once more, in another order.</summary>
    public void Reset()
    {
        CodePartsCollected = 0;
        CodeLootBlocked = false;
        if (TotalCodePartsCollected != CyberpunkCodeLength)
            return;

        TotalCodePartsCollected = 0;
        IndicesToShow = GetRandomEnumerable(CyberpunkCodeLength);
    }

    private static void OnCooldownTimerCompleted(CompletedTimerData data) => PlayerData.Current.CyberpunkEvent.Reset();
}
