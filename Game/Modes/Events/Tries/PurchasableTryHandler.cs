namespace Game.Modes;

/// <summary>The tries that the player has spent and bought, against what the configuration allows.</summary>
public sealed class PurchasableTryHandler
{
    public const string TRIES_SPENT = "adventure_tries_spent";
    public const string ADDITIONAL_TRIES_PURCHASED = "additional_tries_purchased";

    [Member(0), Key(TRIES_SPENT)] public int TriesSpent { get; set; }
    [Member(1), Key(ADDITIONAL_TRIES_PURCHASED)] public int AdditionalTriesPurchased { get; set; }

    /// <summary>A copy of the configuration's, set anew whenever the owner is initialised. Not saved.</summary>
    public PurchasableTryContainer TryContainer { get; set; } = new();

    public int TriesLeft => TryContainer.MaxFreeTries + AdditionalTriesPurchased - TriesSpent;

    public int AdditionalTriesLeft => TryContainer.AmountOfPurchasableTries - AdditionalTriesPurchased;

    public void ResetTries()
    {
        TriesSpent = 0;
        AdditionalTriesPurchased = 0;
    }

    /// <summary>Restores spent tries, and never more than those.</summary>
    public void AddTryFromExternalSource(int amount) => TriesSpent = Math.Max(int.CreateSaturating((long)TriesSpent - amount), 0);

    /// <summary>Charges the next extra try. A player who cannot pay is shown the store.</summary>
    public bool PurchaseAdditionTry()
    {
        // The configuration may have dropped prices that were paid before, and then less than nothing is left.
        if (AdditionalTriesLeft <= 0 || TryContainer.GetTryPrice(AdditionalTriesPurchased) is not SyncPriceBase price)
            return false;

        if (!price.ChargeOrOpenStore())
            return false;

        AdditionalTriesPurchased++;
        return true;
    }
}
