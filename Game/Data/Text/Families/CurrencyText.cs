namespace Game.Data;

/// <summary>The texts of a currency.</summary>
public sealed class CurrencyText : ItemText<CurrencyText>;

/// <summary>The family of lines <c>itemsCurrency_ID_FIELD_INDEX</c>.</summary>
public sealed class CurrencyTextStorage()
    : IntKeyTextStorage<CurrencyText>(StorageType.Items_Currency, "items/currency.txt", "itemsCurrency", "Items/Currency/");
